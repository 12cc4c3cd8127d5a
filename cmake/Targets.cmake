# engine/              -> library engine, but for engine/paint/: engine_paint, and engine/speaker/: engine_speaker
# game/<feature>/      -> library game_<feature>
# apps/<name>/         -> program <name>
# tests/<area>/<part>/ -> program test_<area>_<part>

set(long_tests
  "^test_(game_(backend|battle|match|onboarding|rewards)|stories_(battlepass|champs|events|first_launch|guidance|home|leaderboard|market|profile|quests|roaming|settings|shop|story|story_screens|tournament))$")

# Tests of the game that also run under the thread sanitizer, with the features that each links: those are compiled a
# second time. Tests of the engine run there when a file includes <thread>.
set(threaded_test_game_common common)
set(threaded_test_stories_server api authentication bi common core ui)
set(support_test_stories_server tests/support/ApiTest.cpp tests/support/ServerKey.cpp)

# The preset `release` builds the programs, and a test only by its name.
string(COMPARE EQUAL "${CMAKE_BUILD_TYPE}" "Release" programs_only)

set(CMAKE_POSITION_INDEPENDENT_CODE ${BUILD_SHARED_LIBS})

function(add_engine)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS engine/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/engine/(paint|speaker)/")
  add_library(engine ${sources})
  target_include_directories(engine PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries(engine
    PUBLIC fmt::fmt Threads::Threads
    PRIVATE OpenSSL::SSL OpenSSL::Crypto CURL::libcurl PNG::PNG JPEG::JPEG GIF::GIF PkgConfig::ENET PkgConfig::SQLITE)
  target_precompile_headers(engine PUBLIC [["engine/Engine.h"]])

  # SDL brings some sixty shared libraries, which only programs that paint load.
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS engine/paint/*.cpp)
  add_library(engine_paint ${sources})
  target_link_libraries(engine_paint PUBLIC engine PRIVATE PkgConfig::SDL)

  file(GLOB_RECURSE sources CONFIGURE_DEPENDS engine/speaker/*.cpp)
  add_library(engine_speaker ${sources})
  target_link_libraries(engine_speaker PUBLIC engine PRIVATE PkgConfig::OPENAL)
endfunction()

# Features may call one another, so they are linked as one group. They share one precompiled header.
function(add_features)
  file(GLOB folders RELATIVE ${CMAKE_SOURCE_DIR}/game CONFIGURE_DEPENDS game/*)
  list(REMOVE_ITEM folders common)
  list(PREPEND folders common) # it has the precompiled header
  set(features "")
  foreach(name ${folders})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS game/${name}/*.cpp)
    if(sources)
      add_library(game_${name} STATIC ${sources})
      target_link_libraries(game_${name} PUBLIC engine)
      if(SANITIZE AND NOT name STREQUAL match)
        target_compile_options(game_${name} PRIVATE -O0) # halves the time that its files take to compile
      endif()
      if(name MATCHES "^(common|match)$")
        target_precompile_headers(game_${name} PRIVATE [["game/Game.h"]])
      else()
        target_precompile_headers(game_${name} REUSE_FROM game_common)
      endif()
      list(APPEND features game_${name})
    endif()
  endforeach()
  if(BUILD_SHARED_LIBS) # one copy for all test programs, which would have 470 MB each
    list(TRANSFORM features REPLACE ".+" "$<TARGET_OBJECTS:\\0>" OUTPUT_VARIABLE objects)
    add_library(game SHARED ${objects})
    set_target_properties(game PROPERTIES LINKER_LANGUAGE CXX)
    target_link_libraries(game PUBLIC engine)
  else()
    list(JOIN features "," group)
    add_library(game INTERFACE)
    target_link_libraries(game INTERFACE "$<LINK_GROUP:RESCAN,${group}>" engine)
  endif()
endfunction()

function(add_apps)
  file(GLOB folders RELATIVE ${CMAKE_SOURCE_DIR}/apps CONFIGURE_DEPENDS apps/*)
  foreach(name ${folders})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS apps/${name}/*.cpp)
    if(sources)
      add_executable(${name} ${sources})
      target_link_libraries(${name} PRIVATE game)
      if(name MATCHES "phone|benchmark")
        target_link_libraries(${name} PRIVATE engine_paint engine_speaker)
      endif()
    endif()
  endforeach()
  # The benchmark paints the same phone that players get.
  get_target_property(sources phone SOURCES)
  list(FILTER sources EXCLUDE REGEX "/phone/(Main.cpp$|story/)")
  target_sources(benchmark PRIVATE ${sources})
endfunction()

function(add_tests)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/support/*.cpp)
  foreach(source ${sources})
    file(STRINGS ${source} above_engine REGEX "#include \"(game|engine/paint)/")
    if(above_engine)
      list(APPEND game_sources ${source})
    endif()
  endforeach()
  list(REMOVE_ITEM sources ${game_sources})
  add_library(test_support STATIC EXCLUDE_FROM_ALL ${sources})
  target_link_libraries(test_support PUBLIC engine GTest::gtest GTest::gmock OpenSSL::SSL OpenSSL::Crypto)
  target_compile_options(test_support PUBLIC -O0) # halves the time that a test file takes to compile
  if(BUILD_SHARED_LIBS)
    target_compile_options(test_support PUBLIC -fPIC) # else a program's code differs from the precompiled header's
  endif()
  target_precompile_headers(test_support PUBLIC [["tests/support/Test.h"]])
  add_library(test_support_game STATIC EXCLUDE_FROM_ALL ${game_sources})
  target_link_libraries(test_support_game PUBLIC test_support)
  target_precompile_headers(test_support_game REUSE_FROM test_support)

  # The stories of ./run fail when the app doesn't do what a player waits for.
  add_test(NAME story COMMAND phone WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  add_test(NAME story_online COMMAND phone --online WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  set_tests_properties(story story_online PROPERTIES TIMEOUT 900 FAIL_REGULAR_EXPRESSION "The back end has no")

  add_custom_target(thread_tests)
  file(GLOB folders RELATIVE ${CMAKE_SOURCE_DIR}/tests CONFIGURE_DEPENDS tests/*/*)
  foreach(folder ${folders})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/${folder}/*.cpp)
    if(sources AND NOT folder MATCHES "^support/")
      add_test_program(${folder} ${sources})
    endif()
  endforeach()
endfunction()

function(add_test_program folder)
  string(REPLACE "/" "_" name test_${folder})
  add_executable(${name} ${ARGN})
  set_target_properties(${name} PROPERTIES EXCLUDE_FROM_ALL ${programs_only})
  target_link_libraries(${name} PRIVATE test_support GTest::gtest_main)
  target_precompile_headers(${name} REUSE_FROM test_support)
  add_shards(${name})

  if(threaded_${name})
    list(TRANSFORM threaded_${name} PREPEND game_ OUTPUT_VARIABLE features)
    target_link_libraries(${name} PRIVATE ${features})
    target_sources(${name} PRIVATE ${support_${name}})
    run_with_thread_sanitizer(${name})
  elseif(NOT folder MATCHES "^engine/")
    target_link_libraries(${name} PRIVATE test_support_game game engine_paint)
    if(folder STREQUAL stories/sound)
      target_link_libraries(${name} PRIVATE engine_speaker)
    endif()
  elseif(folder STREQUAL engine/picture)
    target_link_libraries(${name} PRIVATE JPEG::JPEG GIF::GIF)
  elseif(folder STREQUAL engine/paint)
    target_link_libraries(${name} PRIVATE engine_paint PkgConfig::SDL)
  elseif(folder STREQUAL engine/speaker)
    target_link_libraries(${name} PRIVATE engine_speaker)
  else()
    foreach(source ${ARGN})
      file(STRINGS ${source} threaded REGEX "#include <thread>")
      if(threaded)
        run_with_thread_sanitizer(${name})
      endif()
    endforeach()
  endif()
endfunction()

function(run_with_thread_sanitizer name)
  add_dependencies(thread_tests ${name})
  set_tests_properties(${shards} PROPERTIES LABELS threads)
endfunction()

# The tests of a long program are dealt out to several processes, so that it doesn't run on alone. Sets `shards`.
function(add_shards name)
  set(count 1)
  if(name MATCHES "${long_tests}")
    set(count 6)
  endif()
  set(shards "")
  foreach(number RANGE 1 ${count})
    math(EXPR index "${number} - 1")
    add_test(NAME ${name}.${number} COMMAND ${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${name}.${number} PROPERTIES
      TIMEOUT 900 ENVIRONMENT "GTEST_TOTAL_SHARDS=${count};GTEST_SHARD_INDEX=${index}")
    list(APPEND shards ${name}.${number})
  endforeach()
  set(shards ${shards} PARENT_SCOPE)
endfunction()
