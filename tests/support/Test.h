#pragma once
// What every test file needs.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "tests/support/TestApp.h"
