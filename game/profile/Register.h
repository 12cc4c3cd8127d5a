#pragma once

namespace profile {

/// The profile's screens, and its answers to the features that wait for them. Once in an app.
void Register();

}
