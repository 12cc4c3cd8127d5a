/*
 * Checks that each environment leads to its server addresses, and that a certificate is accepted
 * only if its public key is among the pinned ones.
 */
#include "game/api/AppModule.h"

#include "engine/crypto/Rsa.h"
#include "game/api/CustomCertificateHandler.h"
#include "tests/support/Test.h"
#include "tests/support/TestWebServer.h"

using namespace engine;
using namespace core;
using namespace api;

TEST(AppModule, KnowsTheServersOfEachEnvironment) {
    TestApp app;
    for (int i = 0; i <= 6; ++i) {
        auto environment = Environment(i);
        const ServerHosts& hosts = AppModule::GetHosts(environment);
        bool hasOwnStaticHost = environment == Environment::EnvTypeProd || environment == Environment::EnvTypeStage ||
                                environment == Environment::EnvProdTestNet;
        EXPECT_EQ(hosts.baseUrl != hosts.staticUrl, hasOwnStaticHost) << i;
        EXPECT_TRUE(hosts.realTimeUrl.ends_with("/")) << i;
        EXPECT_FALSE(hosts.baseUrl.ends_with("/")) << i;
    }
    // Number 7 lies just past the environments tried above and falls back to the QA hosts.
    // Comparing addresses shows that it is the same object and not a copy.
    EXPECT_EQ(&AppModule::GetHosts(Environment(7)), &AppModule::GetHosts(Environment::EnvTypeQa));
}

TEST(CustomCertificateHandler, AcceptsThePinnedKeysAlone) {
    TestApp app;
    TestWebServer server;
    std::string key = CertificatePublicKey(server.Certificate());
    auto accepts = [&](std::vector<std::string> keys) {
        AppModule::Settings->pinnedKeys = std::move(keys);
        return CustomCertificateHandler().ValidateCertificate(server.Certificate());
    };
    EXPECT_TRUE(accepts({"30", "31", key}));
    // The real key without its first character is still a part of it, so this fails if keys are
    // compared by substring instead of as a whole.
    EXPECT_FALSE(accepts({key.substr(1)}));
    // An empty list accepts nothing; it does not switch the check off.
    EXPECT_FALSE(accepts({}));
    AppModule::Settings->pinnedKeys = {""};
    EXPECT_FALSE(CustomCertificateHandler().ValidateCertificate({}));
}
