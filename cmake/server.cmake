# The local game server: a library for the tests, and a program that lies beside the game's. Of the game the program
# takes only the messages and the wire, so a server that leans on anything else doesn't link.
room(server FOLDER server ROOMS engine LIBRARIES cpp-httplib sqlite3)
program(saffron_server SOURCES server/main.cpp ROOMS server engine)
target_link_libraries(saffron_server PRIVATE "$<FILTER:$<TARGET_OBJECTS:net_room>,INCLUDE,game_net_(messages|wire)_>")
add_dependencies(saffron_server net_room)

file(CREATE_LINK ${CMAKE_SOURCE_DIR}/server/data ${CMAKE_BINARY_DIR}/server-data SYMBOLIC)
