# The sprites, drawn from content/sprites when one of those files or the tool has changed. The tool does not
# stand on the engine, so that changes there do not draw everything anew.
file(GLOB sprite_tool_sources CONFIGURE_DEPENDS tools/sprites/*.cpp)
add_executable(make_sprites ${sprite_tool_sources})
set_target_properties(make_sprites PROPERTIES UNITY_BUILD ON UNITY_BUILD_BATCH_SIZE 20)
target_include_directories(make_sprites PRIVATE ${CMAKE_SOURCE_DIR})
target_compile_options(make_sprites PRIVATE -O3)
use_libraries(make_sprites freetype2 harfbuzz pugixml zlib librsvg-2.0 libwebp)

file(GLOB atlases CONFIGURE_DEPENDS content/sprites/*.xml)
file(GLOB_RECURSE sprite_pictures CONFIGURE_DEPENDS content/sprites/*.png)
file(GLOB_RECURSE whole_people CONFIGURE_DEPENDS content/people/*.xml content/sprites/DressSkins/*.svg
     content/sprites/figures/*.svg)
list(APPEND whole_people ${CMAKE_SOURCE_DIR}/content/Skeletons/person.xml ${CMAKE_SOURCE_DIR}/content/sprites/DressSkins.xml
     ${CMAKE_SOURCE_DIR}/content/sprites/figures.xml)
set(folder ${CMAKE_BINARY_DIR}/content/sprites)
foreach(atlas IN LISTS atlases)
    cmake_path(GET atlas STEM name)
    set(index ${folder}/${name}.atlas)
    file(GLOB_RECURSE drawings CONFIGURE_DEPENDS content/sprites/${name}/*.svg)
    set(inputs ${atlas} ${drawings} ${sprite_pictures})
    if(name MATCHES "^(heads|townsfolk|UIStory_Portrait)$")  # which draw people as stills
        list(APPEND inputs ${whole_people})
    endif()
    add_custom_command(OUTPUT ${index} DEPENDS make_sprites ${inputs}
        COMMAND rm -rf ${folder}/${name}
        COMMAND ${CMAKE_SOURCE_DIR}/cmake/cached.sh ${folder} ${inputs} ${sprite_tool_sources}
                -- $<TARGET_FILE:make_sprites> ${atlas}
        COMMENT "Drawing the sprites of ${name}")
    list(APPEND sprite_indexes ${index})
endforeach()
set(swept ${CMAKE_BINARY_DIR}/sprites.swept)
add_custom_command(OUTPUT ${swept} DEPENDS ${sprite_indexes} cmake/sweep.sh
    COMMAND ${CMAKE_SOURCE_DIR}/cmake/sweep.sh ${folder} ${sprite_indexes} && touch ${swept})
add_custom_target(sprites ALL DEPENDS ${swept})
