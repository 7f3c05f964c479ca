// Turns the text of a balance into the record that the game and its servers know.
//
// usage: pack_balance <text> <record>

#include <cstdio>

#include "core/json/Json.h"
#include "engine/platform/Files.h"
#include "game/model/config/BalanceConfig.h"
#include "storage/record/GeneratedContainer.h"

using namespace quillora;

int main(int count, char** arguments) try {
    if (count != 3) throw std::runtime_error("usage: pack_balance <text> <record>");
    const Bytes text = engine::loadFile(arguments[1]);
    game::BalanceConfig balance;
    json::FromValue(engine::Value::parse({reinterpret_cast<const char*>(text.data()), text.size()}), balance);
    if (!balance.IsValid()) throw std::runtime_error("A number is missing or out of range");
    engine::NewFile(arguments[2], storage::GeneratedContainer<game::BalanceConfig>::SerializeContainer(balance))
        .putInPlace();
} catch (const engine::ValueError& error) {
    std::fprintf(stderr, "%s:%d: %s\n", arguments[1], error.line, error.what());
    return 1;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
