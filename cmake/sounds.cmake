# The sounds and the music, played from the recipes in content/sounds when one of those files or the tool has changed.
file(GLOB sound_tool_sources CONFIGURE_DEPENDS tools/sounds/*.cpp)
add_executable(make_sounds ${sound_tool_sources})
set_target_properties(make_sounds PROPERTIES UNITY_BUILD ON)
target_include_directories(make_sounds PRIVATE ${CMAKE_SOURCE_DIR})
use_libraries(make_sounds pugixml vorbisenc vorbis ogg)

set(instruments ${CMAKE_SOURCE_DIR}/content/sounds/instruments.xml)
file(GLOB recipe_files CONFIGURE_DEPENDS content/sounds/*.xml)
list(REMOVE_ITEM recipe_files ${instruments})
set(folder ${CMAKE_BINARY_DIR}/content/Audios)
foreach(recipes IN LISTS recipe_files)
    cmake_path(GET recipes STEM name)
    set(levels ${folder}/${name}.levels)
    add_custom_command(OUTPUT ${levels} DEPENDS make_sounds ${instruments} ${recipes}
        COMMAND ${CMAKE_SOURCE_DIR}/cmake/cached.sh ${folder} ${recipes} ${instruments} ${sound_tool_sources}
                -- $<TARGET_FILE:make_sounds> ${instruments} ${recipes}
        COMMENT "Playing the sounds of ${name}")
    list(APPEND sound_levels ${levels})
endforeach()
set(swept ${CMAKE_BINARY_DIR}/sounds.swept)
add_custom_command(OUTPUT ${swept} DEPENDS ${sound_levels} cmake/sweep.sh
    COMMAND ${CMAKE_SOURCE_DIR}/cmake/sweep.sh ${folder} ${sound_levels} && touch ${swept})
add_custom_target(sounds ALL DEPENDS ${swept})
