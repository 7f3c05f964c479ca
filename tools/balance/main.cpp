// Turns the text of a balance into the record that the game and its servers know.
//
// usage: pack_balance <text> <record>

#include <cstdio>

#include "core/json/Json.h"
#include "engine/platform/Files.h"
#include "game/model/config/BalanceConfig.h"
#include "storage/record/GeneratedContainer.h"

using namespace quillora;
using engine::Value;

namespace {

/// A number that the text lacks, or misspells, would be 0.
void ExpectAll(const Value& balance, const Value& text) {
    if (balance.isObject())
        for (const auto& [name, value] : balance.members()) ExpectAll(value, text.at(name));
    if (balance.isArray())
        for (std::size_t i = 0; i < balance.items().size(); ++i) ExpectAll(balance.items()[i], text.items()[i]);
}

}  // namespace

int main(int count, char** arguments) try {
    if (count != 3) throw std::runtime_error("usage: pack_balance <text> <record>");
    const Bytes bytes = engine::loadFile(arguments[1]);
    const Value text = Value::parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    game::BalanceConfig balance;
    json::FromValue(text, balance);
    ExpectAll(json::ToValue(balance), text);
    if (!balance.IsValid()) throw std::runtime_error("An opponent is missing, or a number out of range");
    engine::NewFile(arguments[2], storage::GeneratedContainer<game::BalanceConfig>::SerializeContainer(balance))
        .putInPlace();
} catch (const engine::ValueError& error) {
    std::fprintf(stderr, "%s:%d: %s\n", arguments[1], error.line, error.what());
    return 1;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
