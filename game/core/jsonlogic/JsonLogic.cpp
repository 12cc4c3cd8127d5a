/*
 * Evaluates a rule written as a JSON object against a JSON object of data. Apply parses both and
 * Evaluate walks the rule: a scalar stands for itself, a list is evaluated element by element, and
 * an object names an operator by its first member. EvaluateMember looks that name up in two
 * tables: operators in evaluated receive finished values, those in asWritten receive the raw nodes
 * and the data. An error at any depth is thrown up to Apply, which logs it and gives false.
 */
#include "game/core/jsonlogic/JsonLogic.h"

#include <cmath>
#include <compare>
#include <limits>

#include "engine/text/Parse.h"
#include "engine/text/ToText.h"
#include "engine/text/Unicode.h"
#include "game/core/utilities/Version.h"

namespace core {

namespace {

using Kind = Json::Kind;
using Arguments = Json::Array;

// Ends the whole rule, not just the operator that throws it.
struct RuleError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// What a node gives: a value, nothing, or a member that names no operator and so stands for itself.
struct Result {
    std::optional<Json> value;
    // Such a member is false as a condition and an error as an argument or list element, but as
    // the outcome of a whole rule it is returned as it is.
    bool isMember = false;

    Result() = default;
    Result(Json json) : value(std::move(json)) {}
    static Result Member(std::string_view name, Json value) {
        Result result(Json().Set(name, std::move(value)));
        result.isMember = true;
        return result;
    }
};

bool IsScalar(const Json& value) { return !value.IsArray() && !value.IsObject(); }

int ToInt32(const Json& value) {
    int64_t number = 0;
    // Numbers outside 32 bits are errors and are not clipped: 2147483647 passes, 2147483648
    // throws.
    if (!value.Get(number) || number < std::numeric_limits<int>::min() || number > std::numeric_limits<int>::max())
        throw RuleError("a number is too large");
    return static_cast<int>(number);
}

bool IsTrue(const Json& value) {
    switch (value.GetKind()) {
        case Kind::Null:
            return false;
        case Kind::Bool:
            return value.AsBool();
        case Kind::Integer:
            return ToInt32(value) != 0;
        case Kind::Fraction:
            return value.AsDouble() != 0;
        case Kind::Text:
            // Any text with a character in it is true, also "0" and "false".
            return !value.AsText().empty();
        case Kind::Array:
            return !value.Items().empty();
        case Kind::Object:
            return !value.Members().IsEmpty();
    }
    return false;
}

bool IsTrue(const Result& result) {
    // A variable that the data lacks gives nothing, so used directly as a condition it fails the
    // whole rule; a null in the data is merely false.
    if (!result.value) throw RuleError("a condition gives nothing");
    return !result.isMember && IsTrue(*result.value);
}

std::string TextOf(const Json& value) {
    switch (value.GetKind()) {
        case Kind::Null:
            // Compare and NotEqual take the empty text as a missing value.
            return "";
        case Kind::Bool:
            return ToText(value.AsBool());
        case Kind::Fraction:
            return ToText(value.AsDouble());
        case Kind::Array:
        case Kind::Object:
            return value.ToString(true);
        default:
            return value.AsText();
    }
}

double NumberOf(const Json& value) {
    if (value.IsBool()) return value.AsBool() ? 1 : 0;
    double number = 0;
    if (value.Get(number)) return number; // also "Infinity" and "NaN", which a division may have given
    std::optional<double> grouped = value.IsText() ? Parse<double>(value.AsText()) : std::nullopt;
    if (!grouped) throw RuleError("\"" + TextOf(value) + "\" is no number");
    return *grouped;
}

// A list or object on the left equals nothing, not even itself.
bool AreEqual(const Json& a, const Json& b) { return IsScalar(a) && a == b; }

const Json& First(const Arguments& arguments) {
    if (arguments.empty()) throw RuleError("an operator has no arguments");
    return arguments.front();
}

// Operators that get their arguments evaluated.

using Order = std::partial_ordering;
using Comparison = bool (*)(Order);

/// Versions are told by the first and the last text. `isChain` compares each number with the next one.
Json Compare(const Arguments& arguments, Comparison comparison, bool isChain) {
    std::string first = TextOf(First(arguments)), last = TextOf(arguments.back());
    auto firstVersion = Version::Parse(first), lastVersion = Version::Parse(last);
    // Tried before numbers, so when both ends read as versions the values between them are not
    // looked at.
    if (firstVersion && lastVersion) return comparison(*firstVersion <=> *lastVersion);
    // A null or empty text at either end makes every comparison false, >= and <= included, before
    // NumberOf is asked.
    if (first.empty() || last.empty()) return false;
    // For >= and <= only the ends count. If the ends do not read as versions, [1, 5, 3] with <=
    // tests 1 <= 3 and holds, while with < it goes on to the chain and fails at 5 < 3.
    if (!isChain) return comparison(NumberOf(arguments.front()) <=> NumberOf(arguments.back()));

    bool holds = true;
    for (size_t i = 0; i < arguments.size(); ++i) {
        // Converted even after the chain has failed, so a later value that is no number still
        // throws.
        double number = NumberOf(arguments[i]);
        if (i > 0) holds = holds && comparison(NumberOf(arguments[i - 1]) <=> number);
    }
    return holds;
}

/// Values of different kinds are ordered by kind.
bool Before(const Json& a, const Json& b) {
    if (!IsScalar(a) || !IsScalar(b)) throw RuleError("lists and objects have no order");
    if (a.IsNumber() && b.IsNumber()) return a.AsDouble() < b.AsDouble();
    if (a.IsText() && b.IsText()) return OrdinalLess(a.AsText(), b.AsText());
    if (a.IsBool() && b.IsBool()) return !a.AsBool() && b.AsBool();
    return a.GetKind() < b.GetKind();
}

// Returns the winning value itself, unconverted: the max of "10" and "9" is "9", since texts are
// ordered as texts. Among equals the earliest stays, and an empty list gives nothing.
Result Extreme(const Arguments& arguments, bool isMax) {
    if (arguments.empty()) return {};
    const Json* best = &arguments.front();
    Before(*best, *best);
    for (const Json& value : arguments)
        if (isMax ? Before(*best, value) : Before(value, *best)) best = &value;
    return *best;
}

// Only the first and the last argument are compared.
Result Equal(const Arguments& arguments) { return Json(AreEqual(First(arguments), arguments.back())); }

Result NotEqual(const Arguments& arguments) {
    // Not simply the opposite of Equal: null against 1 is false here as well as there.
    if (arguments.empty() || TextOf(arguments.front()).empty() || TextOf(arguments.back()).empty()) return Json(false);
    return Json(!AreEqual(arguments.front(), arguments.back()));
}

// Booleans count as 1 and 0, so 2 and true give 3; no arguments give 0.
Result Add(const Arguments& arguments) {
    double sum = 0;
    for (const Json& value : arguments) sum += NumberOf(value);
    return Json(sum);
}

Result Subtract(const Arguments& arguments) {
    double first = NumberOf(First(arguments));
    // One argument is negated; of more than two only the ends count, so [10, 3, 2] gives 8.
    return Json(arguments.size() == 1 ? -first : first - NumberOf(arguments.back()));
}

Result Multiply(const Arguments& arguments) {
    // A single argument is passed through without conversion, whatever its kind.
    if (arguments.size() == 1) return arguments.front();
    double product = NumberOf(First(arguments));
    for (size_t i = 1; i < arguments.size(); ++i) product *= NumberOf(arguments[i]);
    return Json(product);
}

// Floating-point division: a zero divisor gives an infinity or NaN and does not throw.
Result Divide(const Arguments& arguments) { return Json(NumberOf(First(arguments)) / NumberOf(arguments.back())); }

Result Remainder(const Arguments& arguments) {
    // The result takes the sign of the first argument: -7 and 3 give -1.
    return Json(std::fmod(NumberOf(First(arguments)), NumberOf(arguments.back())));
}

using Evaluated = Result (*)(const Arguments&);

const std::map<std::string_view, Evaluated> evaluated = {
    {"==", Equal},
    {"===", Equal},
    {"!=", NotEqual},
    {">", [](const Arguments& a) -> Result { return Compare(a, [](Order o) { return o > 0; }, true); }},
    {"<", [](const Arguments& a) -> Result { return Compare(a, [](Order o) { return o < 0; }, true); }},
    {">=", [](const Arguments& a) -> Result { return Compare(a, [](Order o) { return o >= 0; }, false); }},
    {"<=", [](const Arguments& a) -> Result { return Compare(a, [](Order o) { return o <= 0; }, false); }},
    {"+", Add},
    {"-", Subtract},
    {"*", Multiply},
    {"/", Divide},
    {"%", Remainder},
    {"min", [](const Arguments& a) { return Extreme(a, false); }},
    {"max", [](const Arguments& a) { return Extreme(a, true); }},
};

// Operators that get their arguments as written.

Result Evaluate(const Json& node, const Json& data);

Result Variable(const Arguments& arguments, const Json& data) {
    if (arguments.empty()) return {};
    const Json& name = arguments.front();
    // A number picks from the list in the data's first member, whatever that member is called: 1
    // with {"items": [5, 6]} gives 6. An index outside the list throws, whereas an unknown name
    // gives nothing.
    if (name.GetKind() == Kind::Integer) {
        const Json* list = data.Members().IsEmpty() ? nullptr : &data.Members().begin()->second;
        int index = ToInt32(name);
        if (!list || index < 0 || static_cast<size_t>(index) >= list->Items().size())
            throw RuleError("the data has no such element");
        return list->Items()[static_cast<size_t>(index)];
    }
    const Json* found = name.IsText() ? data.Select(name.AsText()) : nullptr;
    return found ? Result(*found) : Result();
}

// Gives the names that the data lacks: "a" and "b" with {"a": 1} give ["b"].
Result Missing(const Arguments& arguments, const Json& data) {
    Json missing(Json::Array{});
    for (const Json& name : arguments)
        if (name.IsArray() || !data.Find(TextOf(name))) missing.Add(name);
    return missing;
}

Result MissingSome(const Arguments& arguments, const Json& data) {
    return Json(!Missing(arguments, data).value->Items().empty());
}

// Stops at the first false argument, so later ones are not evaluated and can't throw. The outcome
// is a boolean, not the last value; no arguments give true.
Result And(const Arguments& arguments, const Json& data) {
    for (const Json& argument : arguments)
        if (!IsTrue(Evaluate(argument, data))) return Json(false);
    return Json(true);
}

// The mirror of And: stops at the first true argument, and no arguments give false.
Result Or(const Arguments& arguments, const Json& data) {
    for (const Json& argument : arguments)
        if (IsTrue(Evaluate(argument, data))) return Json(true);
    return Json(false);
}

Result If(const Arguments& arguments, const Json& data) {
    // Conditions and values alternate, and a leftover last argument is the else. If no condition
    // holds, five arguments take i through 0 and 2 to 4, which is evaluated; four leave i past the
    // end and give nothing.
    size_t i = 0;
    for (; i + 1 < arguments.size(); i += 2)
        if (IsTrue(Evaluate(arguments[i], data))) return Evaluate(arguments[i + 1], data);
    return i < arguments.size() ? Evaluate(arguments[i], data) : Result();
}

/// Whether the test gives `wanted` for any element of the list.
bool AnyGives(bool wanted, const Arguments& arguments, const Json& data) {
    Result list = Evaluate(First(arguments), data);
    if (!list.value || !list.value->IsArray() || arguments.size() < 2) throw RuleError("there is no list to test");
    for (const Json& element : list.value->Items()) {
        // The element becomes the data of the test, which therefore can't see the outer data.
        Result result = Evaluate(arguments[1], element);
        // Stricter than a condition: 1 or a text is an error here, not true.
        if (!result.value || !result.value->IsBool()) throw RuleError("a test gives no boolean");
        if (result.value->AsBool() == wanted) return true;
    }
    // An empty list comes straight here, so "some" is false while "none" and "all" are true.
    return false;
}

Result In(const Arguments& arguments, const Json&) {
    const Json& first = First(arguments);
    const Json& last = arguments.back();
    // Without a list this is a search in text: "ell" in "hello" holds.
    if (std::none_of(arguments.begin(), arguments.end(), [](const Json& value) { return value.IsArray(); })) {
        for (const Json* value : {&first, &last})
            if (value->IsNull() || !IsScalar(*value)) throw RuleError("\"in\" needs texts or a list");
        return Json(TextOf(last).find(TextOf(first)) != std::string::npos);
    }
    return Json(std::any_of(last.Items().begin(), last.Items().end(),
                            [&](const Json& element) { return AreEqual(first, element); }));
}

Result Join(const Arguments& arguments, const Json&) {
    // A single argument keeps its kind and is not turned into text.
    if (arguments.size() == 1) return arguments.front();
    std::string text = TextOf(First(arguments));
    for (size_t i = 1; i < arguments.size(); ++i) text += TextOf(arguments[i]);
    return Json(text);
}

Result Merge(const Arguments& arguments, const Json&) {
    Json merged(Json::Array{});
    for (const Json& argument : arguments)
        for (const Json& element : argument.Items()) {
            // [[1, 2], [3]] becomes [1, 2, 3], but [[1, [2]]] throws.
            if (!IsScalar(element)) throw RuleError("\"merge\" goes one level deep");
            merged.Add(element);
        }
    return merged;
}

Result Log(const Arguments& arguments, const Json&) {
    LogLine("{}", TextOf(First(arguments)));
    // Only the first argument is logged, but the whole list is handed back.
    return Json(arguments);
}

using AsWritten = Result (*)(const Arguments&, const Json& data);

// Of these, and, or, if, ?:, some, none and all call Evaluate on their arguments. The others take
// the nodes as they stand, so a nested rule is a plain object to them.
const std::map<std::string_view, AsWritten> asWritten = {
    {"var", Variable},
    {"missing", Missing},
    {"missing_some", MissingSome},
    {"and", And},
    {"or", Or},
    {"if", If},
    {"?:", If},
    {"some", [](const Arguments& a, const Json& data) -> Result { return Json(AnyGives(true, a, data)); }},
    {"none", [](const Arguments& a, const Json& data) -> Result { return Json(!AnyGives(true, a, data)); }},
    {"all", [](const Arguments& a, const Json& data) -> Result { return Json(!AnyGives(false, a, data)); }},
    {"in", In},
    {"cat", Join},
    {"merge", Merge},
    {"log", Log},
    {"!", [](const Arguments& a, const Json&) -> Result { return Json(a.empty() || !IsTrue(a.front())); }},
    {"!!", [](const Arguments& a, const Json&) -> Result { return Json(!a.empty() && IsTrue(a.front())); }},
};

Json EvaluateAll(const Arguments& nodes, const Json& data) {
    Json results(Json::Array{});
    for (const Json& node : nodes) {
        Result result = Evaluate(node, data);
        if (result.isMember) throw RuleError("an unknown operator gives no value");
        // Nothing becomes null here, so a variable that the data lacks can still be compared: ==
        // with 1 gives false and no error.
        results.Add(result.value.value_or(Json()));
    }
    return results;
}

Result EvaluateMember(const std::string& name, const Json& argument, const Json& data) {
    auto written = asWritten.find(name);
    auto prepared = evaluated.find(name);
    if (written == asWritten.end() && prepared == evaluated.end()) return Result::Member(name, argument);

    // Data that counts as false, such as null when none was given or an element 0 in "some", is
    // replaced by an empty list.
    const Json usedData = IsTrue(data) ? data : Json(Json::Array{});
    // A lone argument may be written without brackets: {"var": "a"} is the same as {"var": ["a"]}.
    const Arguments arguments = argument.IsArray() ? argument.Items() : Arguments{argument};
    if (written != asWritten.end()) return written->second(arguments, usedData);
    return prepared->second(EvaluateAll(arguments, usedData).Items());
}

Result Evaluate(const Json& node, const Json& data) {
    if (node.IsArray()) return EvaluateAll(node.Items(), data);
    if (!node.IsObject()) return node;
    if (node.Members().IsEmpty()) throw RuleError("an object without members is no rule");
    // Further members of the object are not looked at.
    const auto& [name, argument] = *node.Members().begin();
    return EvaluateMember(name, argument, data);
}

Json ParseObject(std::string_view text) {
    Json json = Json::Parse(text);
    if (!json.IsObject()) throw RuleError("this is no JSON object");
    return json;
}

}

std::optional<Json> JsonLogic::Apply(std::string_view jsonExpression, std::optional<std::string_view> jsonData) {
    try {
        Json rule = ParseObject(jsonExpression);
        Json data = jsonData ? ParseObject(*jsonData) : Json();
        // An empty rule gives nothing and is no error, but the data was parsed first, so data that
        // is no object still ends as false.
        if (rule.Members().IsEmpty()) return std::nullopt;
        std::optional<Json> result = Evaluate(rule, data).value;
        // Called for its range check alone: a variable holding 3000000000 ends as false.
        if (result && result->GetKind() == Kind::Integer) ToInt32(*result);
        return result;
    } catch (const std::exception& error) {
        CustomLogger::Log(error.what());
        CustomLogger::LogWarning(fmt::format("json not valid {}", jsonExpression));
        // Only the log tells a broken rule from one that is false.
        return Json(false);
    }
}

bool JsonLogic::Holds(std::string_view jsonExpression, std::string_view jsonData) {
    // A rule that gives nothing and one that failed both count as not holding.
    return Apply(jsonExpression, jsonData) == Json(true);
}

std::string JsonLogic::ExtractOpSymbol(const Json& expression) {
    // Not caught here, unlike the errors inside Apply, so it reaches the caller.
    if (expression.Members().IsEmpty()) throw RuleError("Unable to extract Op symbol");
    return expression.Members().begin()->first;
}

}
