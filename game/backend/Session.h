#pragma once

#include <string>

namespace backend {

/// One sign-in of one phone.
struct Session {
    std::string id;
    std::string userId;
};

}
