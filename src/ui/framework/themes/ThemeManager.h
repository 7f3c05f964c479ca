#pragma once

#include "core/data/DataProvider.h"
#include "engine/base/Event.h"
#include "ui/framework/themes/ThemesCatalog.h"

namespace quillora::ui {

struct ThemeManagerData {
    std::string ThemeName;
    int CurrentTheme = 0;
    bool IsLocked = false;

    REFLECT(ThemeManagerData, (), ThemeName, CurrentTheme, IsLocked)
};

/// Further theme values, for keys that the themes themselves lack. Implemented by something tracked.
class IThemeProvider {
public:
    virtual ~IThemeProvider() = default;
    virtual bool GetColor(std::string_view key, engine::Color& color) = 0;
    virtual bool GetSprite(std::string_view key, engine::Ref<engine::Sprite>& sprite) = 0;
    virtual bool GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) = 0;
    virtual bool GetState(std::string_view key, bool& state) = 0;
    virtual void ThemeChanged(const std::string& themeName) = 0;
};

/// The present theme, for everybody:
///
///     _background->setColor(ThemeManager::GetColorStatic(UiElementsThemeColorKey::toast_background));
///     ThemeManager::OnThemeChanged.subscribe(this, &ToastCard::UpdateColors);
///
/// The look-ups answer whether anyone has the key, which is a name or an enumeration's member. An unknown colour is
/// transparent black. Before the game has made its manager, nothing has a value and the theme is -1.
class ThemeManager : public engine::Tracked {
public:
    static constexpr const char* DATA_KEY = "ThemeManager.Data";

    static bool GetColorStatic(std::string_view key, engine::Color& color);
    static bool GetSpriteStatic(std::string_view key, engine::Ref<engine::Sprite>& sprite);
    static bool GetSpriteExtendedStatic(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu);
    static bool GetStateStatic(std::string_view key, bool& state);
    template <class E>
        requires std::is_enum_v<E>
    static bool GetColorStatic(E key, engine::Color& color) {
        return GetColorStatic(engine::enumName(key), color);
    }
    template <class E>
        requires std::is_enum_v<E>
    static bool GetSpriteStatic(E key, engine::Ref<engine::Sprite>& sprite) {
        return GetSpriteStatic(engine::enumName(key), sprite);
    }

    template <class Key>
    static engine::Color GetColorStatic(const Key& key) {
        engine::Color color;
        GetColorStatic(key, color);
        return color;
    }

    /// After each change of the theme.
    static engine::Event<> OnThemeChanged;

    /// Its place in the catalog.
    static int ThemeStatic();
    static void SetThemeStatic(int theme);
    static std::string ThemeName();  ///< empty when there is none
    static int ThemeCount();

    static void RegisterThemeProvider(engine::Ref<IThemeProvider> provider);
    static bool UnregisterThemeProvider(const engine::Ref<IThemeProvider>& provider);

    /// Reads the player's choice and makes this the program's manager.
    void Init(engine::Ref<data_management::IDataProvider> dataProvider, engine::Ref<ThemesCatalog> catalog);
    int Theme() const { return _data.CurrentTheme; }
    /// Kept for the next run, also when there is no such theme.
    void SetTheme(int theme);
    const ThemesCatalog& Catalog() const { return *_catalog; }

protected:
    virtual void InvokeThemeChange() { OnThemeChanged.raise(); }
    virtual ThemeManagerData LoadData() { return _dataProvider->GetValue<ThemeManagerData>(DATA_KEY); }
    virtual void Save() { _dataProvider->SetValue(DATA_KEY, _data); }

private:
    template <class... Values>
    static bool Ask(bool (ThemesCatalog::*own)(int, std::string_view, Values&...) const,
                    bool (IThemeProvider::*further)(std::string_view, Values&...), std::string_view key,
                    Values&... values);

    static engine::Ref<ThemeManager> _Instance;
    static std::vector<engine::Ref<IThemeProvider>> _ThemeProviders;

    engine::Ref<data_management::IDataProvider> _dataProvider;
    engine::Ref<ThemesCatalog> _catalog;
    ThemeManagerData _data;

    REFLECT(ThemeManager, (engine::Tracked))
};

}  // namespace quillora::ui
