# Pictures are drawn as SVG files below assets/, and loaded as PNG files of the same name from the build's assets.
# The target `pictures` makes them.
find_package(Python3 REQUIRED COMPONENTS Interpreter)

file(GLOB_RECURSE drawings CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/assets ${CMAKE_SOURCE_DIR}/assets/*.svg)
set(pictures "")
foreach(drawing IN LISTS drawings)
  string(REGEX REPLACE "svg$" "png" picture ${CMAKE_BINARY_DIR}/assets/${drawing})
  add_custom_command(OUTPUT ${picture}
    COMMAND ${Python3_EXECUTABLE} ${CMAKE_SOURCE_DIR}/tools/build/picture.py ${CMAKE_SOURCE_DIR}/assets/${drawing} ${picture}
    DEPENDS ${CMAKE_SOURCE_DIR}/assets/${drawing} ${CMAKE_SOURCE_DIR}/tools/build/picture.py
    COMMENT "Drawing ${drawing}" VERBATIM)
  list(APPEND pictures ${picture})
endforeach()
add_custom_target(pictures DEPENDS ${pictures})
