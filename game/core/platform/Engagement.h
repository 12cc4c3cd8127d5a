#pragma once

#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/Text.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace core {

/// The outside service that sends push campaigns to players, whom it chooses by their profiles.
class Engagement {
public:
    struct PushCampaign {
        std::string platform, payload;
    };

    virtual ~Engagement() = default;
    virtual void SetUniqueId(const Text& id) = 0;
    virtual void SetLastName(const Text& name) = 0;
    virtual void SetFirstName(const Text& name) = 0;
    virtual void SetEmail(const Text& email) = 0;
    virtual void SetPhoneNumber(const Text& phone) = 0;
    virtual void SetGender(bool isMale) = 0;
    virtual void SetText(const std::string& name, const Text& value) = 0;
    virtual void SetNumber(const std::string& name, float value) = 0;

    Event<const PushCampaign&> OnPushCampaign;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<Engagement>> Current;
};

}
