# The schema files (*.proto) of a room become plain structs in the namespace named like the room: game/net/mail.proto is
# included as "game/net/mail.h". Schema files import each other by the same paths.
add_executable(message_maker tools/message_maker.cpp)
target_link_libraries(message_maker PRIVATE protoc protobuf)
target_compile_options(message_maker PRIVATE -O1 -g0)

function(add_messages room folder)
    set(made ${CMAKE_BINARY_DIR}/messages)
    file(GLOB_RECURSE schemas CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/${folder}/*.proto)
    foreach(schema IN LISTS schemas)
        string(REGEX REPLACE "\\.proto$" "" name ${schema})
        add_custom_command(
            OUTPUT ${made}/${name}.h ${made}/${name}.cpp
            COMMAND message_maker --messages_out=${room}:${made} --dependency_out=${made}/${name}.d
                    -I ${CMAKE_SOURCE_DIR} ${schema}
            DEPENDS message_maker ${schema}
            DEPFILE ${made}/${name}.d
            WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
            VERBATIM)
        target_sources(${room} PRIVATE ${made}/${name}.h ${made}/${name}.cpp)
    endforeach()
    if(schemas)
        file(MAKE_DIRECTORY ${made})
        target_include_directories(${room} PUBLIC ${made})
    endif()
endfunction()
