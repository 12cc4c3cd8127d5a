if(NOT CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
  message(FATAL_ERROR "This project builds with Clang 19 only: configure with a preset (see CMakePresets.json).")
endif()

add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-deprecated-declarations -ffp-contract=off -fno-fast-math)
add_compile_definitions(GLM_FORCE_CTOR_INIT GLM_FORCE_LEFT_HANDED GLM_ENABLE_EXPERIMENTAL)
add_link_options(-fuse-ld=lld LINKER:--as-needed)

if(SANITIZE)
  add_compile_options(-fsanitize=${SANITIZE} -fno-omit-frame-pointer -fno-sanitize-recover=all)
  add_link_options(-fsanitize=${SANITIZE})
endif()

# A precompiled header and ccache agree only when the header carries no time stamp.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/scripts/compile)
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
endif()
