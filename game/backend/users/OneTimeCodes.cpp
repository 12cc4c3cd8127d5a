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
    for (const auto& [phone, sent] : OrderedMap(*codes_))
        if (sent.endsAt <= NowInSeconds()) codes_->Erase(phone);

    std::string code = NewCode();
    (*codes_)[request.phone] = {SignatureOf(request.phone, code), NowInSeconds() + Minutes * 60};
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
