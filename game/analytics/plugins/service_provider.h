// What every plugin is, the two smaller contracts, and groups of plugins of one kind.
#pragma once

#include "engine/scene/object.h"
#include "game/analytics/plugins/plugin_records.h"

namespace analytics {

class IServiceProvider : public Object {
public:
    PluginDefine pluginDefine;

    virtual void DisposePlugin(const Text& pluginName) = 0;

protected:
    // While a screen of the outside service hides the game, its time stands still.
    void OnHideGame(bool isGameShown);

private:
    std::optional<float> lastTimeScale;
};

// A service that counts what happens in the game.
class IDataStatProvider : public IServiceProvider {
public:
    virtual void Initialize() = 0;
    // `info` is a JSON object.
    virtual void TrackEvent(const Text& eventId, int64_t secondsInUTC, const Text& info) = 0;
    // What the service calls this installation.
    virtual Text GetTrackeeID() const = 0;
    virtual Text GetTrackerUrl(const Text& name) const = 0;
};

class ILogProvider : public IServiceProvider {
public:
    virtual void SendLog(const Text& logFilePath) = 0;
    virtual void SendErrorReport(const PARAMErrorReport& report) = 0;
};

// It doesn't own its members.
class GroupServiceProvider {
public:
    virtual ~GroupServiceProvider() = default;

    // None, and one that is a member already, are ignored.
    void AddService(Ref<IServiceProvider> provider);
    // Disposes and removes all, the last one first, whatever their ids.
    virtual void DisposePlugin(const Text& pluginId);
    Text ToString() const;

protected:
    template <class Kind>
    List<Ref<Kind>> Members() const {
        List<Ref<Kind>> members;
        for (const Ref<IServiceProvider>& service : allService)
            if (auto* member = dynamic_cast<Kind*>(service.Get())) members.push_back(member);
        return members;
    }

private:
    List<Ref<IServiceProvider>> allService;
};

class GroupLogProvider : public GroupServiceProvider {
public:
    void SendLog(const Text& logFilePath);
    void SendErrorReport(const PARAMErrorReport& report);
};

}  // namespace analytics
