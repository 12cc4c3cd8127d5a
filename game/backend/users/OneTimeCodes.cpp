/*
 * Proves that somebody holds a phone number by sending him a code and checking what he types. Send
 * keeps a signature of the code with counters for number and address, Check compares against it
 * and counts wrong tries, and Spend removes the record after the sign-in. Check leaves a right
 * code in place, so the caller has to call Spend once the sign-in has succeeded.
 */
#include "game/backend/users/OneTimeCodes.h"

#include "engine/crypto/Hash.h"
#include "engine/crypto/SecureRandom.h"
#include "game/authentication/UserSignUpOtpRequest.h"

namespace backend {

namespace {

constexpr std::string_view Numerals = "0123456789";

Refusal InvalidNumber() { return {400, "invalid_phone_number", "Invalid phone number"}; }

}

OneTimeCodes::OneTimeCodes(Backend& backend) : backend_(backend) {
    codes_.TakeOver("codes.json");
    backend.Routes().AddOpen("POST", "user-management/users/sendSignUpOtpOnPhone",
                             std::bind_front(&OneTimeCodes::Send, this));
}

void OneTimeCodes::CheckNumber(std::string_view phone) {
    // The sizes count the plus, and the search for other characters starts behind it.
    if (!phone.starts_with('+') || phone.size() < 7 || phone.size() > 16 ||
        phone.find_first_not_of(Numerals, 1) != phone.npos)
        throw InvalidNumber();
}

std::string OneTimeCodes::NewCode() { return SecureText(Digits, Numerals); }

WebResponse OneTimeCodes::Send(const Call& call) {
    auto request = call.Body<authentication::UserSignUpOtpRequest>();
    CheckNumber(request.phone);
    // Americans also type the 1 that stands before the field. No number there begins so.
    if (request.phone->starts_with("+11")) throw InvalidNumber();
    int64_t now = NowInSeconds();
    codes_.EraseUpTo("forgotten_at", now);
    budgets_.EraseUpTo("full_at", now);

    SentCode& sent = codes_[request.phone];
    // A new record has 0 here, so its hour starts now. The absolute difference also starts a new
    // hour when the clock was set back by an hour or more.
    if (std::abs(now - sent.countedSince) >= 3600) sent.sentCodes = 0, sent.askers = {}, sent.countedSince = now;
    std::string address = call.Peer();
    int& asked = sent.askers[address];
    if (asked >= MostPerHour || sent.sentCodes >= MostFromAll)
        throw Refusal{400, "too_many_codes", "This number got too many codes. Please try again in an hour."};
    TakeFromBudget(address);
    std::string code = NewCode();
    ++asked, ++sent.sentCodes;
    // The new signature ends the former code, and the wrong tries start again. The 50 codes of one
    // counted hour thus allow 250 wrong tries at most.
    sent.signature = SignatureOf(request.phone, code), sent.endsAt = now + Minutes * 60, sent.wrongTries = 0;
    backend_.SendSms({.phone = request.phone,
                      .code = code,
                      .text = fmt::format("{} is your Darize code. It is good for {} minutes.", code, Minutes),
                      .isSpoken = request.otpMethod == "call"});
    return {.status = 200};
}

void OneTimeCodes::TakeFromBudget(const std::string& address) {
    constexpr int64_t Whole = Budget * SecondsPerCode;
    int64_t now = NowInSeconds();
    int64_t& fullAt = budgets_[address];
    if (fullAt > now + Whole) fullAt = now; // the clock was ahead
    // A code costs 36 seconds of a whole 3600. A hundred at once bring the time to now + 3600,
    // which passes; one more would make it now + 3636.
    fullAt = std::max(fullAt, now) + SecondsPerCode;
    if (fullAt > now + Whole)
        throw Refusal{400, "too_many_codes",
                      "Too many players are signing in from your network. Please try again in a few minutes."};
}

void OneTimeCodes::Check(const std::string& phone, std::string_view code) {
    const SentCode* sent = std::as_const(codes_).Find(phone);
    // The limit comes before the comparison, so after five wrong tries the right code fails too.
    // Missing, expired and worn-out codes get the same answer as a wrong one.
    if (sent && sent->endsAt > NowInSeconds() && sent->wrongTries < MostWrongTries) {
        if (IsSameSecret(sent->signature, SignatureOf(phone, code))) return;
        // The refusal undoes the call, but not that it was a try.
        TheBooks().WhenUndone([this, phone] { ++codes_[phone].wrongTries; });
    }
    throw Refusal{401, "invalid_code", "Incorrect code"};
}

void OneTimeCodes::Spend(const std::string& phone) {
    SentCode sent = codes_.Get(phone);
    // Three codes asked for give their address 108 seconds back. The time may fall behind now,
    // which TakeFromBudget evens out; an address without an entry has its whole budget already.
    for (const auto& [address, asked] : sent.askers)
        if (int64_t* fullAt = budgets_.Find(address)) *fullAt -= asked * SecondsPerCode;
    codes_.Erase(phone);
}

std::string OneTimeCodes::SignatureOf(const std::string& phone, std::string_view code) const {
    return backend_.GetKeys().Sign("code", fmt::format("{} {}", phone, code));
}

}
