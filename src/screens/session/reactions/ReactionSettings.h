#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "screens/board/moves/ReactionData.h"
#include "screens/session/animations/EmojiTypes.h"

namespace quillora::session {

/// What is shown for one type of reaction, by each kind of view.
class ReactionConfig {
public:
    board::ReactionType ReactionType() const { return _reactionType; }
    session::EmojiType EmojiType() const { return _emojiType; }
    session::EmojiArmatureType EmojiArmatureType() const { return _emojiArmatureType; }
    int EmojiId() const { return EmojiIdOf(_emojiType); }
    int EmojiArmatureId() const { return EmojiIdOf(_emojiArmatureType); }
    /// Stands for "{0}" in the texts.
    int Parameter() const { return _parameter; }

    // The views with an emoji take the first key, the text flash the second. Past the end it is the last one; empty
    // when there is none.
    std::string GetPrefixTextKey(std::size_t index) const { return KeyAt(_prefixTextKeys, index); }
    std::string GetTextKey(std::size_t index) const { return KeyAt(_textKeys, index); }
    std::string GetSubTextKey(std::size_t index) const { return KeyAt(_subTextKeys, index); }

private:
    static std::string KeyAt(const std::vector<std::string>& keys, std::size_t index) {
        return keys.empty() ? "" : keys[std::min(index, keys.size() - 1)];
    }

    board::ReactionType _reactionType = board::ReactionType::None;
    session::EmojiType _emojiType = session::EmojiType::None;
    session::EmojiArmatureType _emojiArmatureType = session::EmojiArmatureType::None;
    std::vector<std::string> _prefixTextKeys, _textKeys, _subTextKeys;
    int _parameter = 0;

    REFLECT(ReactionConfig, (), _reactionType, _emojiType, _emojiArmatureType, _prefixTextKeys, _textKeys, _subTextKeys,
            _parameter)
};

class ReactionSettings : public engine::Settings {
public:
    const std::vector<ReactionConfig>& Reactions() const { return _reactions; }
    /// None when the type has no record.
    const ReactionConfig* GetReaction(board::ReactionType type) const {
        const auto found = std::ranges::find(_reactions, type, &ReactionConfig::ReactionType);
        return found == _reactions.end() ? nullptr : &*found;
    }

private:
    std::vector<ReactionConfig> _reactions;

    REFLECT(ReactionSettings, (engine::Settings), _reactions)
};

constexpr bool IsWordCombo(board::ReactionType type) {
    return type >= board::ReactionType::WordCombo3x && type <= board::ReactionType::WordCombo10x;
}
constexpr bool IsMovesWithoutMistakes(board::ReactionType type) {
    return type >= board::ReactionType::MovesWithoutMistakes2x && type <= board::ReactionType::MovesWithoutMistakes10x;
}

}  // namespace quillora::session
