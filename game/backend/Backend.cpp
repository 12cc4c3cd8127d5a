/*
 * Starts the game's servers and carries each request from the router to its answer. Services are
 * added first and what they wrote is committed; then the files for phones are written and two
 * frame callbacks are registered. In each frame the first runs the services' turns and the second
 * commits the books. Answers and text messages wait for that commit, so nothing leaves that the
 * saved state doesn't bear out.
 */
#include "game/backend/Backend.h"

#include "engine/app/Background.h"
#include "engine/crypto/Rsa.h"
#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "engine/storage/PackagedFiles.h"
#include "game/api/ServerSettings.h"
#include "game/backend/UseBackend.h"
#include "game/backend/content/ContentCheck.h"

namespace backend {

namespace {

Global<std::string> lastContent;

}

Backend::Backend(Settings settings)
    : settings_(std::move(settings)),
      appId_(ReadContent("settings/game.json")["AppId"].AsText()),
      shippedAssetUrl_(ReadContent("settings/servers.json")["assetUrl"].AsText()),
      keys_(Keys::Load(settings_.host, settings_.keyFolder)),
      router_(appId_),
      server_({.address = settings_.address,
               .port = settings_.port,
               .certificate = keys_.certificate.pem,
               .key = keys_.server.ToPem(),
               .mostFromAddress = settings_.mostFromAddress}) {
    server_.onRequest = [this](const WebRequest& request, const WebServer::Respond& respond) {
        Answer(router_.Begin(request), [respond](WebResponse answer) {
            // Set just before sending, so the header has the time of the answer, not of the
            // request, which may have waited for a commit or for background work.
            answer.headers.Set(TimeHeader, ToText(NowInMilliseconds()));
            respond(std::move(answer));
        });
    };
    try {
        AddServices(*this);
    } catch (const JsonError& error) { // each service takes its document apart as soon as it has read it
        // The JSON error doesn't know its document; lastContent holds the name of the one read
        // last.
        throw ContentError(*lastContent, error.what());
    } catch (const std::out_of_range&) {
        throw ContentError(*lastContent, "A list in it is empty");
    }
    books_.Commit();
    // Needs the web server to exist already: with port 0 in the settings, only the server knows
    // the port it was given.
    WriteFilesForPhones();
    // Between these two come the calls and messages, for which the web server has its turn before the second one.
    App::Current().EachFrame(Phase::Input, [this, weak = std::weak_ptr(turns_)] {
        // The app may keep this callback longer than the back end lives. turns_ goes with the back
        // end, so a failed lock means that `this` must not be touched.
        if (auto turns = weak.lock())
            for (const auto& turn : *turns) Guarded("back end", [&] { books_.Do(turn); });
    });
    App::Current().EachFrame(Phase::Network, [this, weak = std::weak_ptr(turns_)] {
        if (auto turns = weak.lock()) Guarded("back end", [this] { books_.Commit(); });
    });
}

// Removes the services from the last to the first. Get lists a service only after its constructor
// has ended, so those it asked for there stand before it and are still alive when it goes.
Backend::~Backend() {
    while (!services_.empty()) services_.pop_back();
}

Service* Backend::Find(std::type_index type) const {
    for (const auto& [listed, service] : services_)
        if (listed == type) return service.get();
    return nullptr;
}

// Sends a finished answer once the books are saved. A Later has its work done in the background
// first; Router::Finish then gives a new outcome, which comes through here again and waits for its
// own commit.
void Backend::Answer(Router::Outcome outcome, const WebServer::Respond& respond) {
    books_.WhenSaved([this, outcome = std::move(outcome), respond] {
        const Later* later = std::get_if<Later>(&outcome);
        if (!later) return respond(std::get<WebResponse>(outcome));
        // `later` points into this callback's own outcome, so the background step takes a copy.
        Background::Current->Do(later->work, [this, later = *later, respond, weak = std::weak_ptr(turns_)] {
            if (weak.lock()) Answer(Router::Finish(later), respond);
        });
    });
    // When the changes are undone, the caller hears of a failure instead of a result that was not
    // kept.
    books_.WhenUndone([respond] { respond(Refusal::Failure().ToAnswer()); });
}

void Backend::SendSms(const Sms& sms) {
    // A message whose step is undone is never sent. Without a sendSms in the settings it is
    // dropped.
    books_.WhenSaved([this, sms] {
        if (settings_.sendSms) settings_.sendSms(sms);
    });
}

std::string Backend::Url() const { return fmt::format("https://{}:{}", settings_.host, server_.Port()); }

Json Backend::ReadContent(std::string_view file) {
    *lastContent = file;
    Json document = ParseContent(file);
    if (std::string mistake = FindMistake(document); !mistake.empty()) throw ContentError(file, mistake);
    for (const std::string& gap : FindGaps(document)) LogWarning("\"{}\" {}", file, gap);
    return document;
}

std::string Backend::WithOwnAssets(const std::string& text) const {
    // With no shipped address there is nothing to look for, and the text stays unchanged.
    return shippedAssetUrl_.empty() ? text : Replace(text, shippedAssetUrl_, AssetUrl());
}

void Backend::WriteFilesForPhones() const {
    api::ServerSettings servers{.assetUrl = AssetUrl(),
                                .pinnedDomain = settings_.host,
                                .pinnedKeys = {CertificatePublicKey(keys_.certificate.der)}};
    // The current environment and QA both lead to this back end; if they are the same, the entry
    // is simply written twice.
    for (Environment environment : {Config::GetEnvironment(), Environment::EnvTypeQa})
        servers.environments[environment] = {Url(), Url(), Url() + "/"};
    Data().Write(CertificateFile, keys_.certificate.pem);
    Data().Write(ServersFile, WriteJson(servers, true));
}

int64_t NowInMilliseconds() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(Time().utc.time_since_epoch()).count();
}

}
