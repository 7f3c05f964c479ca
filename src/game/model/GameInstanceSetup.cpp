/*
 * Writes a game's setup as one line of text. A local generic helper appends each name and value in
 * turn, choosing the format by the value's type, so a new field needs only one more call.
 */
#include "game/model/GameInstanceSetup.h"

namespace quillora::game {

std::string GameInstanceSetup::ToString() const {
    std::string text;
    const auto add = [&](std::string_view name, const auto& value) {
        using Value = std::remove_cvref_t<decltype(value)>;
        // The text is empty only for the first field, which therefore writes the opening brace
        // instead of a comma.
        text += fmt::format("{}{} = ", text.empty() ? "GameInstanceSetup { " : ", ", name);
        if constexpr (std::is_enum_v<Value>)
            text += engine::enumName(value);
        else if constexpr (std::is_same_v<Value, bool>)
            text += value ? "True" : "False";
        else
            text += fmt::format("{}", value);
    };
    add("GameMode", GameMode);
    add("Style", Style);
    add("GameTitle", GameTitle);
    // A missing configuration gives an empty value, so an incomplete setup can be printed too.
    add("LevelConfig", LevelConfig ? LevelConfig->LevelName() : "");
    add("BalanceConfig", BalanceConfig ? BalanceConfig->ConfigId : "");
    // For these two only their presence is written, as True or False.
    add("EntryData", EntryData != nullptr);
    add("InstanceSaver", InstanceSaver != nullptr);
    add("FirstMovePlayer", FirstMovePlayer);
    add("BotConfig", BotConfig.Difficulty);
    add("GsInterEnabled", GsInterEnabled);
    add("NewSwapModeEnabled", NewSwapModeEnabled);
    add("SwapSmartEnabled", SwapSmartEnabled);
    add("DeckBonusEnabled", DeckBonusEnabled);
    add("ReactionStyle", ReactionStyle);
    add("ReactionReloadTime", ReactionReloadTime);
    add("UserMoveTrackingEnabled", UserMoveTrackingEnabled);
    add("LetterHandSize", LetterHandSize);
    add("PlayerRefillLettersProviderType", PlayerRefillLettersProviderType);
    add("Locale", Locale);
    add("RoomId", RoomId);
    add("SessionId", SessionId);
    return text + " }";
}

}  // namespace quillora::game
