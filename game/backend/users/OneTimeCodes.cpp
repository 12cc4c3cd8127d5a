#include "game/backend/users/OneTimeCodes.h"

#include "engine/crypto/Hash.h"
#include "engine/crypto/SecureRandom.h"
#include "game/authentication/UserSignUpOtpRequest.h"

namespace backend {

namespace {

constexpr std::string_view Numerals = "0123456789";

}

OneTimeCodes::OneTimeCodes(Backend& backend) : backend_(backend) {
    backend.Routes().AddOpen("POST", "user-management/users/sendSignUpOtpOnPhone",
                             std::bind_front(&OneTimeCodes::Send, this));
}

void OneTimeCodes::CheckNumber(std::string_view phone) {
    if (!phone.starts_with('+') || phone.size() < 7 || phone.size() > 16 ||
        phone.find_first_not_of(Numerals, 1) != phone.npos)
        throw Refusal{400, "invalid_phone_number", "Invalid phone number"};
}

std::string OneTimeCodes::NewCode() { return SecureText(Digits, Numerals); }

WebResponse OneTimeCodes::Send(const Call& call) {
    auto request = call.Body<authentication::UserSignUpOtpRequest>();
    CheckNumber(request.phone);
    int64_t now = NowInSeconds();
    for (const auto& [phone, sent] : OrderedMap(*codes_))
        if (sent.endsAt <= now && sent.countedSince + 3600 <= now) codes_->Erase(phone);

    SentCode& sent = (*codes_)[request.phone];
    if (sent.countedSince + 3600 <= now) sent.sentCodes = 0, sent.askers = {}, sent.countedSince = now;
    const std::string* address = call.request.headers.Find(WebServer::PeerHeader);
    int& asked = sent.askers[address ? *address : ""];
    if (asked >= MostPerHour || sent.sentCodes >= MostFromAll)
        throw Refusal{400, "too_many_codes", "This number got too many codes. Please try again in an hour."};
    std::string code = NewCode();
    ++asked, ++sent.sentCodes;
    sent.signature = SignatureOf(request.phone, code), sent.endsAt = now + Minutes * 60, sent.wrongTries = 0;
    codes_.Save();
    backend_.SendSms({.phone = request.phone,
                      .code = code,
                      .text = fmt::format("{} is your Darize code. It is good for {} minutes.", code, Minutes),
                      .isSpoken = request.otpMethod == "call"});
    return {.status = 200};
}

void OneTimeCodes::Check(const std::string& phone, std::string_view code) {
    SentCode* sent = codes_->Find(phone);
    if (sent && sent->endsAt > NowInSeconds() && sent->wrongTries < MostWrongTries) {
        if (IsSameSecret(sent->signature, SignatureOf(phone, code))) return;
        ++sent->wrongTries;
        codes_.Save();
    }
    throw Refusal{401, "invalid_code", "Incorrect code"};
}

void OneTimeCodes::Spend(const std::string& phone) {
    if (codes_->Erase(phone)) codes_.Save();
}

std::string OneTimeCodes::SignatureOf(const std::string& phone, std::string_view code) const {
    return backend_.GetKeys().Sign("code", fmt::format("{} {}", phone, code));
}

}
