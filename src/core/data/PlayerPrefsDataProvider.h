#pragma once

#include "core/data/DataProvider.h"

namespace quillora::data_management {

/// The app-wide settings, kept in the engine's preferences. An empty text is the same as none.
class PlayerPrefsDataProvider : public engine::Tracked, public IDataProvider {
public:
    using IDataProvider::IDataProvider;
    void Delete(const std::string& key) override;
    /// Also what others have written to the preferences.
    void DeleteAll() override;
    bool HasKey(const std::string& key) const override;
    void ForceSave() override;

protected:
    void SetText(const std::string& key, const std::string& text) override;
    std::optional<std::string> GetText(const std::string& key) const override;

private:
    REFLECT(PlayerPrefsDataProvider, (engine::Tracked, IDataProvider))
};

}  // namespace quillora::data_management
