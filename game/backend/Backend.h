#pragma once

#include <typeindex>

#include "engine/web/WebServer.h"
#include "game/backend/Keys.h"
#include "game/backend/Router.h"
#include "game/backend/Rules.h"
#include "game/backend/Service.h"
#include "game/backend/Sms.h"
#include "game/backend/books/Books.h"

namespace backend {

/// The game's servers, all behind one port of this machine. It lives in the current app: its state is in `Data()`, its
/// secrets in `Vault()`, what it serves in `Packaged()`, and it answers while that app runs. Each step of the app ends
/// with one commit of its books.
class Backend {
public:
    struct Settings {
        std::string address = "127.0.0.1";
        std::string host = "localhost"; // by which phones find it: a name, or an address
        uint16_t port = 0;              // 0: any free one
        size_t mostFromAddress = 500;   // connections; phones of one carrier share theirs
        /// A new back end takes its RSA keys from here, or leaves them here for the next: making them is slow.
        std::string keyFolder;
        Rules rules;
        std::function<void(const Sms&)> sendSms;
    };

    /// What it leaves in its data folder for phones: its `api::ServerSettings` and its certificate.
    static constexpr const char* ServersFile = "servers.json";
    static constexpr const char* CertificateFile = "certificate.pem";

    /// Throws when it can't listen, or can't read its state or content.
    explicit Backend(Settings settings);
    Backend(const Backend&) = delete;
    ~Backend();

    /// Made on first use, and destroyed before the services that it asked for in its constructor.
    template <std::derived_from<Service> T>
    T& Get() {
        if (Service* found = Find(typeid(T))) return static_cast<T&>(*found);
        auto made = std::make_unique<T>(*this);
        return static_cast<T&>(*services_.emplace_back(typeid(T), std::move(made)).second);
    }

    Router& Routes() { return router_; }
    WebServer& Server() { return server_; }
    Rules& GetRules() { return settings_.rules; }
    const Keys& GetKeys() const { return keys_; }
    const std::string& AppId() const { return appId_; }
    void SendSms(const Sms& sms);

    /// For services that watch the clock. What a turn throws undoes it.
    void EachFrame(std::function<void()> turn) { turns_->push_back(std::move(turn)); }

    /// "https://localhost:8443"
    std::string Url() const;
    std::string AssetUrl() const { return Url() + "/assets"; }
    /// A document of the content folder. Throws when there is none.
    static Json ReadContent(std::string_view file);
    /// With this back end's address where the content names the host of its pictures. For answers, not for the state:
    /// the next start may have another port.
    Json WithOwnAssets(const Json& document) const { return Json::Parse(WithOwnAssets(document.ToString())); }
    std::string WithOwnAssets(const std::string& text) const;

private:
    Service* Find(std::type_index type) const;
    void Answer(Router::Outcome outcome, const WebServer::Respond& respond);
    void WriteFilesForPhones() const;

    Settings settings_;
    std::string appId_, shippedAssetUrl_;
    Keys keys_;
    Books books_;
    Router router_;
    WebServer server_;
    std::shared_ptr<std::vector<std::function<void()>>> turns_ = std::make_shared<std::vector<std::function<void()>>>();
    std::vector<std::pair<std::type_index, std::unique_ptr<Service>>> services_;
};

/// Since 1970, by the back end's clock.
int64_t NowInMilliseconds();
inline int64_t NowInSeconds() { return NowInMilliseconds() / 1000; }

}
