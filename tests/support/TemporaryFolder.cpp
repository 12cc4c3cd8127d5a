/*
 * Makes a new folder with a unique name and deletes it with all it holds.
 */
#include "tests/support/TemporaryFolder.h"

#include <cstdlib>

namespace {

std::filesystem::path Make() {
    std::string name = std::filesystem::temp_directory_path() / "test-XXXXXX";
    // Replaces the X's in `name` itself.
    if (!mkdtemp(name.data())) std::abort();
    return name;
}

}

TemporaryFolder::TemporaryFolder() : path(Make()) {}
TemporaryFolder::~TemporaryFolder() { std::filesystem::remove_all(path); }
