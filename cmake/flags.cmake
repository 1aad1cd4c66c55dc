# How everything is compiled. Results of the game depend on single-precision arithmetic as written, so no flag here may
# let the compiler fuse or reorder it.
option(SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)
option(QUICK "Leave the game and its tests unoptimised, so that they compile sooner" OFF)

add_compile_options(-pthread -ffp-contract=off -Wall -Wextra -Werror -Wno-missing-field-initializers)
add_compile_options(-Wno-deprecated-declarations)  # std::stable_sort itself uses what its library has deprecated
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
add_link_options(-fuse-ld=lld-19 -rdynamic)

# Files and lines are enough for a backtrace, and keep links short.
string(REPLACE "-g" "-g1" CMAKE_CXX_FLAGS_RELWITHDEBINFO "${CMAKE_CXX_FLAGS_RELWITHDEBINFO}")

# A native patch replaces routines of the running game: each needs room for a jump in front of its entry, and no caller
# may have copied its body. That would stop all inlining, so it spares the engine, and bodies in headers.
add_compile_options(-fPIC -fvisibility-inlines-hidden)
set(PATCHABLE -fsemantic-interposition -fpatchable-function-entry=16,14)

if(SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -D_GLIBCXX_ASSERTIONS -O1)
    add_link_options(-fsanitize=address,undefined)
endif()
