#pragma once

#include <string>

#include "game/Namespaces.h"
#include "game/api/QueryUtil.h"
#include "game/common/lifetime/Singleton.h"
#include "game/core/platform/WebView.h"

namespace bi {

/// Tells advertisers what a player has done by loading a page that nobody sees, with his hashed contacts and the ids of
/// the advertisement that brought him.
class PixelEventHelper : public Singleton<PixelEventHelper> {
public:
    /// Of the last hit. Each lives until the scene changes.
    Ref<WebView> webViewObject;

    /// One of `PixelEvents`.
    void SendPixelEvent(const std::string& eventType, api::QueryUtil::Pairs additionalData = {});

private:
    void Load(const std::string& eventType, const std::string& url);
};

}
