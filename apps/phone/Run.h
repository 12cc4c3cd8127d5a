#pragma once

#include <vector>

#include "apps/phone/Options.h"
#include "apps/phone/Phone.h"
#include "apps/phone/Servers.h"

/// Steps phones and servers until all phones are done or a window is closed: by the wall clock and in windows when
/// persons play, else as fast as they go. Pictures show the first phone. Answers the program's exit code.
int Run(const Options& options, const std::vector<Phone*>& phones, Servers* servers = nullptr);
