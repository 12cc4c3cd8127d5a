#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"

namespace backend {

struct SentCode {
    /// Of number and code, which isn't kept itself.
    std::string signature;
    /// Seconds since 1970.
    int64_t endsAt = 0;
    int wrongTries = 0;
    /// Codes that the number got since then, in seconds since 1970.
    int sentCodes = 0;
    int64_t countedSince = 0;
    /// How many of them each address has asked for.
    OrderedMap<std::string, int> askers;
};
RECORD(SentCode, signature, endsAt, wrongTries, sentCodes, countedSince, askers)

/// The codes that prove a phone number. Only a number's newest one holds: for ten minutes, for one sign-in, and not
/// after five wrong tries. Without a sign-in an address can ask for ten an hour, all together for fifty: else all
/// codes could be tried, and with one limit for all a stranger would use up the owner's.
///
/// An address also has a budget for all numbers together, which comes back with time and with each sign-in: so nobody
/// floods strangers, and the phones of one carrier, which share an address, still get in.
class OneTimeCodes : public Service {
public:
    static constexpr int Digits = 6, Minutes = 10, MostWrongTries = 5, MostPerHour = 10, MostFromAll = 50;
    static constexpr int Budget = 100, SecondsPerCode = 36;

    explicit OneTimeCodes(Backend& backend);

    /// Refuses unless it is the number's code.
    void Check(const std::string& phone, std::string_view code);
    /// It has signed somebody in.
    void Spend(const std::string& phone);

    /// Refuses all but "+" and 6 to 15 digits.
    static void CheckNumber(std::string_view phone);
    static std::string NewCode();

private:
    WebResponse Send(const Call& call);
    void TakeFromBudget(const std::string& address);
    std::string SignatureOf(const std::string& phone, std::string_view code) const;

    Backend& backend_;
    /// By number.
    Stored<SentCode> codes_{"codes",
                            {{"forgotten_at", [](const SentCode& sent) {
                                  return Stored<SentCode>::Sortable(std::max(sent.endsAt, sent.countedSince + 3600));
                              }}}};
    /// When an address has its whole budget again, in seconds since 1970.
    Stored<int64_t> budgets_{"code_budgets", {{"full_at", &Stored<int64_t>::Sortable}}};
};

}
