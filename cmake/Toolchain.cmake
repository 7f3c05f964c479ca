# Compiler, linker and cache: everything that makes a small change build fast.

add_compile_options(-Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers
  -fno-semantic-interposition -fvisibility-inlines-hidden)
# Scores and random sequences are part of saved games, so single-precision results must not depend on the optimiser.
add_compile_options(-ffp-contract=off)
# Some libraries ask for it. Where only the engine got it, nobody else could use its precompiled header.
add_compile_options(-pthread)

if(CMAKE_BUILD_TYPE STREQUAL "RelWithDebInfo")
  set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")
endif()

if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer -O1)
  add_compile_options(-Wno-maybe-uninitialized)  # with the sanitizers' checks g++ 12 finds it in <regex>
  add_link_options(-fsanitize=address,undefined)
endif()

if(NOT SANITIZE)
  # A layer that needs something it can't reach fails when it is linked, not when the program starts.
  add_link_options(-Wl,-z,defs)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # The base folder lets several checkouts of the project share what one of them compiled. With the inodes it needn't
  # read the precompiled header, 90 MB, for each file.
  set(launcher ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
  set(CMAKE_C_COMPILER_LAUNCHER ${launcher})
  set(CMAKE_CXX_COMPILER_LAUNCHER ${launcher})
endif()
