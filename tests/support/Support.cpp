#include "tests/support/Test.h"
