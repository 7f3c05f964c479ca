#pragma once

#include <memory>
#include <vector>

#include "modules/multiplayer/protocol/RequestCommand.h"

namespace quillora::multiplayer {

/// Commands of one kind, of which several may be on their way at once.
template <class Command>
class CommandPool {
public:
    Command& Take(const RequestServices& services) {
        if (_free.empty()) return *_all.emplace_back(std::make_unique<Command>(services));
        Command& command = *_free.back();
        _free.pop_back();
        return command;
    }
    void Return(Command& command) {
        command.Reset();
        _free.push_back(&command);
    }

private:
    std::vector<std::unique_ptr<Command>> _all;
    std::vector<Command*> _free;
};

}  // namespace quillora::multiplayer
