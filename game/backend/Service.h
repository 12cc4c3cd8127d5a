#pragma once

namespace backend {

class Backend;

/// One part of the back end, with its own routes and state. Its constructor takes the `Backend&`, gets the services
/// that it needs from it and adds its routes.
class Service {
public:
    Service() = default;
    Service(const Service&) = delete;
    virtual ~Service() = default;
};

/// Makes every service there is.
void AddServices(Backend& backend);

}
