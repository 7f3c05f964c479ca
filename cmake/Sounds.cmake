# The game's sounds are made by a program, into the build's assets. The target `sounds` runs it.
find_package(Python3 REQUIRED COMPONENTS Interpreter)

set(sounds_stamp ${CMAKE_BINARY_DIR}/sounds.stamp)
add_custom_command(OUTPUT ${sounds_stamp}
  COMMAND ${Python3_EXECUTABLE} ${CMAKE_SOURCE_DIR}/tools/make_sounds.py ${CMAKE_BINARY_DIR}/assets/sound
  COMMAND ${CMAKE_COMMAND} -E touch ${sounds_stamp}
  DEPENDS ${CMAKE_SOURCE_DIR}/tools/make_sounds.py COMMENT "Making the sounds" VERBATIM)
add_custom_target(sounds DEPENDS ${sounds_stamp})
