// The hooks through which a level lets live events take part without knowing them. A collecting event dresses some
// customers up, who then bring its items; an event that owns the level may end it with windows of its own.
#pragma once

#include "engine/scene/object.h"
#include "game/config/events/activity_config_interface.h"
#include "game/live/activity_model_interface.h"
#include "game/live/activity_type.h"

namespace cooking {

class Customer;
class LevelCollection;
class LevelResult;

class ActivityUtils {
public:
    // Collecting, for the candy event.

    // Draws the arrivals that come in costume. True when the event takes part.
    static bool PrepareActivity(LevelCollection& lc);
    static void OnInitAvatarAndOrder(const Text& avatarName);
    static void OnOrderFinished(LevelResult& lr, const Customer& customer);
    // After a win.
    static void SaveResult(const LevelCollection& lc);
    // The name of its type while it is open, else "".
    static Text GetAvailableActivityType();
    // No event changes a customer's skin.
    static Text GetAvatarSkin(const Text& avatarName);

    // The same for any model that has an ActivityType and IsActivityOpened.

    template <class Model>
    static bool PrepareActivity(const Model& model, const ActivityConfigInterface& config, LevelCollection& lc) {
        return Prepare(NameOf(model.ActivityType), model.IsActivityOpened(), config, lc);
    }
    template <class Model>
    static void OnOrderFinished(const Model& model, const ActivityConfigInterface& config, LevelResult& lr,
                                const Text& avatarName, bool isServedInFull) {
        Collect(NameOf(model.ActivityType), config, lr, avatarName, isServedInFull);
    }
    template <class Model>
    static void SaveResult(Model& model, const LevelCollection& lc, const ItemChangeReasonArgs& bi) {
        HandOver(NameOf(model.ActivityType), model, lc, bi);
    }

    // Taking over: each answers whether the level is to go on as it always does.

    static bool OnClickPause(LevelCollection& lc);
    static bool OnClickExitInPause(LevelCollection& lc);
    static bool OnClickCloseInMoreguest(LevelCollection& lc);
    // A win. Also false for the level of an event that is not known here.
    static bool OnGameEnd(LevelCollection& lc);
    static bool OnGameFail(LevelCollection& lc);

private:
    static bool Prepare(const Text& event, bool isOpen, const ActivityConfigInterface& config, LevelCollection& lc);
    static void Collect(const Text& event, const ActivityConfigInterface& config, LevelResult& lr,
                        const Text& avatarName, bool isServedInFull);
    static void HandOver(const Text& event, ActivityModelInterface& model, const LevelCollection& lc,
                         const ItemChangeReasonArgs& bi);
};

}  // namespace cooking
