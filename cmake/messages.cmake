# The schema files (*.proto) of a room become plain structs in the namespace named like the room: game/net/mail.proto is
# included as "game/net/mail.h". Schema files import each other by the same paths.
add_executable(message_maker tools/message_maker.cpp)
target_link_libraries(message_maker PRIVATE protoc protobuf)
target_compile_options(message_maker PRIVATE -O1 -g0)

# Any room may include the messages of any other, so all are made before the first is compiled.
add_custom_target(messages)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/messages)

function(add_messages room folder)
    cmake_path(GET folder FILENAME namespace)
    set(made ${CMAKE_BINARY_DIR}/messages)
    file(GLOB_RECURSE schemas CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/${folder}/*.proto)
    foreach(schema IN LISTS schemas)
        string(REGEX REPLACE "\\.proto$" "" name ${schema})
        # The source comes first, as in the file of dependencies: else ninja makes them anew in every build.
        add_custom_command(
            OUTPUT ${made}/${name}.cpp ${made}/${name}.h
            COMMAND message_maker --messages_out=${namespace}:${made} --dependency_out=${made}/${name}.d
                    -I ${CMAKE_SOURCE_DIR} ${schema}
            DEPENDS message_maker ${schema}
            DEPFILE ${made}/${name}.d
            WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
            VERBATIM)
        target_sources(${room} PRIVATE ${made}/${name}.cpp)
        list(APPEND headers ${made}/${name}.h)
    endforeach()
    if(schemas)
        add_custom_target(${room}_messages DEPENDS ${headers})
        add_dependencies(messages ${room}_messages)
    endif()
endfunction()
