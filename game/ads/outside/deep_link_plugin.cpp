/*
 * Cuts the query out of each opened link and passes its pairs on as an event, with an empty map if
 * there is no query.
 */
#include "game/ads/outside/deep_link_plugin.h"

#include "engine/base/strings.h"
#include "engine/outside/arrivals.h"
#include "game/core/debug_util.h"
#include "game/core/events/sdk_events.h"
#include "game/core/utils/utils.h"

namespace ads {

DeepLinkPlugin::DeepLinkPlugin() {
    DeepLinks& links = Outside<DeepLinks>();
    links.opened.Add(this, &DeepLinkPlugin::OnDynamicLink);
    // A link that came before the line above has no listener, so the latest one is fetched here.
    if (!links.Latest().IsEmpty()) Post([this, first = links.Latest()] { OnDynamicLink(first); });
}

void DeepLinkPlugin::OnDynamicLink(const Text& link) {
    DebugUtil::Log("Received dynamic link {0}", link);
    // Without a '#' the whole link is kept, as npos means "to the end". "x?a=1#top" becomes
    // "x?a=1", which yields a = "1".
    TextView address = link.View().substr(0, link.View().find('#'));
    size_t mark = address.find('?');
    Map<Text, Text> pairs;
    pairs.MakePresent();
    if (mark != TextView::npos)
        for (const auto& [name, values] : Utils::ParseQueryString(address.substr(mark + 1)))
            pairs[name] = Join(values, ",");
    EventManager::Instance().Trigger<DeepLinkEvent>().Data(pairs).Trigger();
}

}  // namespace ads
