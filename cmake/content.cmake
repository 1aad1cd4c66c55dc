# A program finds its content beside itself: what the build has made in content/, and what people have written through
# this link, so that a changed template needs no build.
file(CREATE_LINK ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/written-content SYMBOLIC)
