#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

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
    /// A popup of the service's own, and what a tap on it asks for.
    struct InAppCampaign {
        struct Navigation {
            std::string navigationType, url;
        };
        std::optional<Navigation> navigation;
        std::optional<std::map<std::string, std::string>> customAction;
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

    /// With its logs.
    virtual void Enable() = 0;
    /// Shows a campaign that is meant for one of these places of the app, if there is one.
    virtual void ShowInApp(const std::vector<std::string>& contexts) = 0;

    Event<const PushCampaign&> OnPushCampaign;
    /// False when it has gone.
    Event<bool> OnInAppShown;
    Event<const InAppCampaign&> OnInAppClicked, OnInAppCustomAction;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<Engagement>> Current;
};

}
