find_package(Python3 REQUIRED COMPONENTS Interpreter)

set_property(GLOBAL PROPERTY LAYERS "")

# layer(<folder below src> [USES <other folders>...] [LIBS <outside libraries>...])
#
# One shared library for each folder. USES is the whole list of project folders that its sources may include;
# tools/build/check_includes.py fails the build on any other. Classes that carry a REFLECT line are found by
# tools/build/reflected_types.py and are known by name as soon as the library is loaded.
function(layer folder)
  cmake_parse_arguments(ARG "" "" "USES;LIBS" ${ARGN})
  string(REPLACE "/" "_" target ${folder})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
  file(GLOB_RECURSE headers CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.h)
  # A folder inside with a CMakeLists.txt of its own is another layer.
  file(GLOB_RECURSE inner CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*/CMakeLists.txt)
  foreach(file IN LISTS inner)
    get_filename_component(inner_folder ${file} DIRECTORY)
    string(REGEX REPLACE "([.+])" "\\\\\\1" inner_folder "${inner_folder}")
    list(FILTER sources EXCLUDE REGEX "^${inner_folder}/")
    list(FILTER headers EXCLUDE REGEX "^${inner_folder}/")
  endforeach()

  set(types ${CMAKE_BINARY_DIR}/generated/${target}_types.cpp)
  # A header that is removed changes no file that is left, so their list is a file too.
  file(CONFIGURE OUTPUT ${types}.headers CONTENT "${headers}")
  add_custom_command(OUTPUT ${types}
    COMMAND ${Python3_EXECUTABLE} ${CMAKE_SOURCE_DIR}/tools/build/reflected_types.py ${CMAKE_SOURCE_DIR}/src ${folder} ${types}
    DEPENDS ${headers} ${types}.headers ${CMAKE_SOURCE_DIR}/tools/build/reflected_types.py
    COMMENT "Listing the reflected types of ${folder}" VERBATIM)
  # With a target that waits for nothing, the list doesn't wait for the layers below, and all compile side by side.
  add_custom_target(types_${target} DEPENDS ${types})

  add_library(${target} SHARED ${sources} ${headers} ${types})
  target_include_directories(${target} PUBLIC ${CMAKE_SOURCE_DIR}/src)
  set(used "")
  foreach(other IN LISTS ARG_USES)
    string(REPLACE "/" "_" other ${other})
    list(APPEND used ${other})
  endforeach()
  target_link_libraries(${target} PUBLIC ${used} PRIVATE ${ARG_LIBS})
  # One set of flags everywhere, or the precompiled header of the engine is compiled but never used.
  set_target_properties(${target} PROPERTIES DEFINE_SYMBOL "")
  if(folder STREQUAL "engine")
    target_precompile_headers(${target} PRIVATE <engine/pch.h>)  # without a path, so that checkouts share it in the cache
  else()
    target_precompile_headers(${target} REUSE_FROM engine)
  endif()
  set_property(GLOBAL APPEND PROPERTY LAYERS ${folder})
  set_property(GLOBAL APPEND PROPERTY LAYER_TARGETS ${target})

  add_custom_target(check_${target} ALL
    COMMAND ${Python3_EXECUTABLE} ${CMAKE_SOURCE_DIR}/tools/build/check_includes.py ${CMAKE_SOURCE_DIR}/src ${folder} ${ARG_USES}
    COMMAND ${Python3_EXECUTABLE} ${CMAKE_SOURCE_DIR}/tools/build/check_routines.py ${CMAKE_SOURCE_DIR}/src ${folder}
    DEPENDS ${sources} ${headers} VERBATIM)
endfunction()

# layer_test(<folder below src> [SHARDS <count>]): the tests in tests/<folder>, as one program test_<folder>. ctest runs
# its shards side by side.
function(layer_test folder)
  cmake_parse_arguments(ARG "" "SHARDS" "" ${ARGN})
  string(REPLACE "/" "_" target ${folder})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
  get_property(layers GLOBAL PROPERTY LAYERS)
  list(FILTER layers INCLUDE REGEX "^${folder}/")
  foreach(inner IN LISTS layers)
    list(FILTER sources EXCLUDE REGEX "/tests/${inner}/")
  endforeach()
  if(NOT sources)
    return()
  endif()
  add_executable(test_${target} ${sources})
  target_include_directories(test_${target} PRIVATE ${CMAKE_SOURCE_DIR}/tests)
  target_link_libraries(test_${target} PRIVATE ${target} GTest::gtest GTest::gtest_main)
  set_target_properties(test_${target} PROPERTIES POSITION_INDEPENDENT_CODE OFF)
  target_compile_options(test_${target} PRIVATE -fPIC -O0)  # as their precompiled header was made, see tests/
  target_precompile_headers(test_${target} REUSE_FROM test_header)
  if(NOT ARG_SHARDS)
    add_test(NAME ${folder} COMMAND test_${target} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    return()
  endif()
  math(EXPR last "${ARG_SHARDS} - 1")
  foreach(shard RANGE ${last})
    add_test(NAME ${folder}_${shard} COMMAND test_${target} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${folder}_${shard} PROPERTIES
      ENVIRONMENT "GTEST_TOTAL_SHARDS=${ARG_SHARDS};GTEST_SHARD_INDEX=${shard}")
  endforeach()
endfunction()
