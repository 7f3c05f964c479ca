#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace quillora::session {

enum class GameWindowToastType { None = -1, NoInternet };
ENUM_NAMES(GameWindowToastType, None, NoInternet)

struct GameWindowToastData {
    GameWindowToastType ToastType = GameWindowToastType::None;
    std::string TitleKey, DescriptionKey;
    float DisplayDuration = 0;  ///< real seconds, from when it has arrived

    REFLECT(GameWindowToastData, (), ToastType, TitleKey, DescriptionKey, DisplayDuration)
};

class GameWindowToastsConfig : public engine::Settings {
public:
    /// The last record of that type; none when there is none.
    const GameWindowToastData* GetData(GameWindowToastType type) const {
        const GameWindowToastData* found = nullptr;
        for (const GameWindowToastData& data : _configs)
            if (data.ToastType == type) found = &data;
        return found;
    }

private:
    std::vector<GameWindowToastData> _configs;

    REFLECT(GameWindowToastsConfig, (engine::Settings), _configs)
};

}  // namespace quillora::session
