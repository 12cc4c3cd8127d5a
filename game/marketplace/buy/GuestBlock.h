#pragma once

namespace marketplace {

/// Guests can't trade: tells one to log in, and answers true.
bool AskGuestToLogin();

}
