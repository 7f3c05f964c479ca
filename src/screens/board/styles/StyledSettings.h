#pragma once

#include <vector>

#include "engine/base/ValueType.h"
#include "engine/object/RefReader.h"
#include "game/model/GameTypes.h"
#include "screens/board/BoardDependencies.h"

namespace quillora::board {

using game::GameWindowStyle;

template <class T>
struct StyledObjectData {
    GameWindowStyle Style = GameWindowStyle::Default;
    T Data{};
};

/// One value for each style of the game window. Code that chooses among its own objects fills it by hand:
///
///     _animators = {&_default, {{GameWindowStyle::Blue, &_blue}, {GameWindowStyle::Sand, &_sand}}};
///
/// Templates write `{ "Default": "#22384a", "Sand": "#4a3522" }`; styles that look alike share an entry, as in
/// `"Blue|Sand": 4`.
template <class T>
struct StyledObjectSettings {
    T DefaultData{};  ///< of every style without an entry
    std::vector<StyledObjectData<T>> Styles;

    /// Of the first entry for that style.
    const T& GetData(GameWindowStyle style) const {
        for (const auto& entry : Styles)
            if (entry.Style == style) return entry.Data;
        return DefaultData;
    }
};

/// The style in which the board is drawn now.
GameWindowStyle CurrentStyleOf(const BoardDependencies& dependencies);

/// Such a table, bound to a running game. Templates write it the same way.
template <class T>
class StyledSerializableData {
public:
    void Initialize(BoardDependencies& dependencies) { _dependencies = &dependencies; }

    /// Both need `Initialize` first.
    GameWindowStyle CurrentStyle() const { return CurrentStyleOf(*_dependencies); }
    const T& Data() const { return _settings.GetData(CurrentStyle()); }

private:
    friend struct engine::Reader<StyledSerializableData>;

    StyledObjectSettings<T> _settings;
    engine::Ref<BoardDependencies> _dependencies;
};

/// The styles in a key such as "Blue|Sand". Throws for a name that is none.
std::vector<GameWindowStyle> ReadStyles(std::string_view names, int line);

}  // namespace quillora::board

template <class T>
struct engine::Reader<quillora::board::StyledObjectSettings<T>> {
    static bool perCopy() { return readPerCopy<T>(); }
    static void read(const Value& value, quillora::board::StyledObjectSettings<T>& out, ReadScope& scope) {
        out = {};
        for (const auto& member : value.members()) {
            T data{};
            Reader<T>::read(member.value, data, scope);
            for (const auto style : quillora::board::ReadStyles(member.name, member.value.line())) {
                if (style == quillora::game::GameWindowStyle::Default)
                    out.DefaultData = data;
                else
                    out.Styles.push_back({style, data});
            }
        }
    }
    static void redirect(quillora::board::StyledObjectSettings<T>& value, const Copies& copies) {
        engine::redirect(value.DefaultData, copies);
        for (auto& style : value.Styles) engine::redirect(style.Data, copies);
    }
};

template <class T>
struct engine::Reader<quillora::board::StyledSerializableData<T>> {
    static bool perCopy() { return readPerCopy<T>(); }
    static void read(const Value& value, quillora::board::StyledSerializableData<T>& out, ReadScope& scope) {
        Reader<quillora::board::StyledObjectSettings<T>>::read(value, out._settings, scope);
    }
    static void redirect(quillora::board::StyledSerializableData<T>& value, const Copies& copies) {
        engine::redirect(value._settings, copies);
    }
};
