/*
 * Fills those records of the typed bus whose Data takes several values or does more than store
 * one. Each method writes into the record it is called on and answers that same record, so a call
 * can go straight on to Trigger. No handler runs before that.
 */
#include "game/core/events/sdk_events.h"

#include "game/core/debug_util.h"

namespace core {

CheckUpdateEvent& CheckUpdateEvent::Data(CheckUpdateEventType type, AppUpdateResult result, Text error) {
    checkUpdateEventType = type;
    updateResult = result;
    errorNo = std::move(error);
    return *this;
}

NativeVersionChanged& NativeVersionChanged::Data(Text oldVersion, Text newVersion) {
    OldVersion = std::move(oldVersion);
    NewVersion = std::move(newVersion);
    return *this;
}

DownloadFileEvent& DownloadFileEvent::Data(Text name, Text stage, int bytesDownloaded, Text data) {
    this->name = std::move(name);
    this->stage = std::move(stage);
    this->bytesDownloaded = bytesDownloaded;
    this->data = std::move(data);
    return *this;
}

AdsOnCurrencySpend& AdsOnCurrencySpend::Data(Text name, int cut) {
    // Logged before the move below empties the name, and with the cut as it was passed: -5 is
    // logged as -5 but stored as 0.
    DebugUtil::Log("AdsOnCurrencySpend : {0} {1}", name, cut);
    this->name = std::move(name);
    this->cut = std::max(cut, 0);
    return *this;
}

DeepLinkEvent& DeepLinkEvent::Data(const Map<Text, Text>& link) {
    // An empty link changes nothing, so a record filled earlier keeps its old values.
    if (link.IsNone()) return *this;
    // The field's present value is the fallback: a link without "title" keeps the title that the
    // record had.
    route = link.Get("route", route);
    title = link.Get("title", title);
    content = link.Get("content", content);
    rawData = link;
    return *this;
}

}  // namespace core
