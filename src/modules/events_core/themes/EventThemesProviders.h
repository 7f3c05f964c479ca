#pragma once

#include "engine/assets/LazyRef.h"
#include "ui/framework/themes/ThemeSetting.h"

namespace quillora::events {

/// Themed values by their keys. Each look-up answers whether the key is known; without it a colour is transparent
/// black, a picture is none with the multiplier 1, and a state is off.
class IFastThemesAccess {
public:
    virtual ~IFastThemesAccess() = default;
    virtual bool GetColor(std::string_view key, engine::Color& color) const = 0;
    virtual bool GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) const = 0;
    virtual bool GetState(std::string_view key, bool& state) const = 0;

    bool GetSprite(std::string_view key, engine::Ref<engine::Sprite>& sprite) const {
        float ppu = 1;
        return GetSpriteExtended(key, sprite, ppu);
    }
    engine::Color Color(std::string_view key) const {
        engine::Color color;
        GetColor(key, color);
        return color;
    }
};

/// An event's values, or those of a part of it, in each of the game's themes. Implemented by something tracked.
class IEventThemesProvider : public IFastThemesAccess {
public:
    virtual void SetTheme(const std::string& themeName) = 0;

    REFLECT(IEventThemesProvider, ())
};

/// Answers from the theme of the current name, else from the default one.
class CommonEventThemesProviderScriptableBase : public engine::Settings, public IEventThemesProvider {
public:
    bool GetColor(std::string_view key, engine::Color& color) const override;
    bool GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) const override;
    bool GetState(std::string_view key, bool& state) const override;

protected:
    template <class Pair>
    static const Pair* Choose(const std::vector<Pair>& themes, const std::string& themeName) {
        auto found = std::ranges::find(themes, themeName, &Pair::Key);
        if (found == themes.end()) found = std::ranges::find(themes, true, &Pair::IsDefault);
        return found == themes.end() ? nullptr : &*found;
    }

    engine::Ref<ui::ThemeStringKeysSetting> _current;

    REFLECT(CommonEventThemesProviderScriptableBase, (engine::Settings, IEventThemesProvider))
};

struct SimpleThemePair {
    std::string Key;
    bool IsDefault = false;
    engine::Ref<ui::ThemeStringKeysSetting> Theme;

    REFLECT(SimpleThemePair, (), Key, IsDefault, Theme)
};

class CommonEventThemesProviderSimpleScriptableStrings : public CommonEventThemesProviderScriptableBase {
public:
    void SetTheme(const std::string& themeName) override;

private:
    std::vector<SimpleThemePair> _themes;

    REFLECT(CommonEventThemesProviderSimpleScriptableStrings, (CommonEventThemesProviderScriptableBase), _themes)
};

struct LazyThemePair {
    std::string Key;
    bool IsDefault = false;
    engine::LazyRef<ui::ThemeStringKeysSetting> Reference;

    REFLECT(LazyThemePair, (), Key, IsDefault, Reference)
};

/// Loads a theme only when it is chosen.
class CommonEventThemesProviderLazyScriptableStrings : public CommonEventThemesProviderScriptableBase {
public:
    void SetTheme(const std::string& themeName) override;

private:
    std::vector<LazyThemePair> _themes;

    REFLECT(CommonEventThemesProviderLazyScriptableStrings, (CommonEventThemesProviderScriptableBase), _themes)
};

}  // namespace quillora::events
