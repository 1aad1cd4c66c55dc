#include "game/services/server_texts.h"

#include "engine/base/pattern.h"
#include "engine/base/strings.h"
#include "engine/outside/device.h"

namespace services {

void ShowWithLinks(Ref<RichLabel> label, TextView text) {
    // An empty pair of tags parts each "<" from what would make it a tag.
    label->text = ReplaceWebLinks(Replace(text, "<", "<<b></b>"), [](TextView address) {
        return Format("<a href=\"{0}\"><color=#1C78C8>{0}</color></a>", address);
    });
    if (label->node->Get<Links>()) return;
    label->node->Add<Links>()->clicked.Add(label.Get(),
                                           [](Text address) { Outside<HostDevice>().OpenAddress(address); });
}

}  // namespace services
