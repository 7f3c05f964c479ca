# The game's texts, written in assets/localization/texts/*.ini, become a binary file for each language in the build's
# assets. The target `texts` makes them.
find_package(Python3 REQUIRED COMPONENTS Interpreter)

file(GLOB text_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/localization/texts/*.ini)
set(texts_stamp ${CMAKE_BINARY_DIR}/texts.stamp)
add_custom_command(OUTPUT ${texts_stamp}
  COMMAND ${Python3_EXECUTABLE} ${CMAKE_SOURCE_DIR}/tools/build/texts.py
    ${CMAKE_SOURCE_DIR}/assets/localization/texts ${CMAKE_BINARY_DIR}/assets/localization/texts
  COMMAND ${CMAKE_COMMAND} -E touch ${texts_stamp}
  DEPENDS ${text_files} ${CMAKE_SOURCE_DIR}/tools/build/texts.py COMMENT "Packing the texts" VERBATIM)
add_custom_target(texts DEPENDS ${texts_stamp})
