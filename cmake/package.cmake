# The game as a phone gets it: beside the program in packed/ lies what content/package.xml ships, enciphered; the local
# server has the rest.
add_custom_target(packed DEPENDS saffron saffron_server sprites sounds package_maker
    COMMAND rm -rf packed resources
    COMMAND mkdir -p packed/all
    COMMAND cp -rL written-content/. content/. packed/all
    COMMAND package_maker packed/all resources/android/v1_0_0 Main 1 packed/written-content
    COMMAND rm -r packed/all
    COMMAND ln saffron packed/saffron
    COMMAND ln -s ../saffron_server packed/saffron_server
    WORKING_DIRECTORY ${CMAKE_BINARY_DIR} VERBATIM)
