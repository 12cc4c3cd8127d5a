#pragma once

#include <string>

namespace backend {

/// In each answer of the back end: its time, in milliseconds since 1970.
constexpr const char* TimeHeader = "X-Time";

/// Points the current app, a phone, at the back end whose data folder this is: its calls, its channel, its pictures and
/// content. It gets a real web client that trusts this back end and nobody else. Call it before the first scene. Throws
/// when no back end has run there.
void UseBackend(const std::string& dataFolder);

}
