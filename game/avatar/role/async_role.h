// Builds dolls and takes their pictures one after another, so that no frame has two of them to pay for.
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace avatar {

class AsyncRole : public Manager<AsyncRole> {
    COMPONENT(AsyncRole)
public:
    bool Disable = false;  // tasks wait meanwhile

    // Never runs within the call. One that fails is logged, and the next goes on.
    void AddTask(Function<void()> task) { taskList.push_back(std::move(task)); }

    void Frame() override {
        if (Disable || taskList.empty()) return;
        Function<void()> task = std::move(taskList.front());
        taskList.RemoveAt(0);
        Guarded("a queued task of a role", task);
    }

private:
    List<Function<void()>> taskList;
};

}  // namespace avatar
