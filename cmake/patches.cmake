# patch(name source): a module that replaces routines of the program, as patches/NAME.so in the build folder. What it
# calls and doesn't define is the running program's. tools/patch_signer makes a patch of it.
function(patch name source)
    add_library(${name} MODULE ${source})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
    set_target_properties(${name} PROPERTIES PREFIX "" LIBRARY_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/patches)
    # The sanitizers would report the second definitions that a patch is made of.
    target_compile_options(${name} PRIVATE -fno-sanitize=all)
endfunction()

# Every NAME.patch.cpp in a folder becomes a module that is built with the program.
function(add_patches program folder)
    file(GLOB sources CONFIGURE_DEPENDS ${folder}/*.patch.cpp)
    foreach(source IN LISTS sources)
        cmake_path(GET source STEM name)
        patch(${name} ${source})
        add_dependencies(${program} ${name})
    endforeach()
endfunction()
