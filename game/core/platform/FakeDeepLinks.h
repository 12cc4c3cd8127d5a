#pragma once

#include <vector>

#include "game/core/platform/DeepLinks.h"

namespace core {

/// Stands in for the service: a test writes the links down and sends later ones through `onLink`.
class FakeDeepLinks : public DeepLinks {
public:
    Link latest, first;
    OnLink onLink;
    std::vector<NewLink> registered;

    void Start(OnLink onLater) override { onLink = std::move(onLater); }
    Link LatestReferringLink() const override { return latest; }
    Link FirstReferringLink() const override { return first; }
    void RequestShortUrl(const NewLink& link, std::function<void(const std::string&)> done) override {
        registered.push_back(link);
        done(link.alias);
    }
};

}
