#pragma once

namespace engine {

/// Lets this process open as many files and sockets as the system grants; at its start that is often only 1,024.
void RaiseFileHandleLimit();

}
