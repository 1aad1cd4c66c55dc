# A program finds its content beside itself: what the build has made in content/, and what people have written through
# this link, so that a changed template needs no build.
file(CREATE_LINK ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/written-content SYMBOLIC)

# A build without the key of the device's cipher could neither read nor write a save.
set(build_settings ${CMAKE_SOURCE_DIR}/content/Settings/ConfigurationController.json)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${build_settings})
file(READ ${build_settings} settings_text)
foreach(setting RijndaelKey RijndaelIV)
    string(JSON setting_value ERROR_VARIABLE setting_error GET "${settings_text}" ${setting})
    if(setting_error OR setting_value STREQUAL "")
        message(FATAL_ERROR "${build_settings} has no ${setting}")
    endif()
endforeach()

