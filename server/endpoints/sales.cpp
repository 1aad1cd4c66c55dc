// What is on sale for a while: server/data/offers.json and gem_sales.json.
#include "engine/base/calendar.h"
#include "engine/base/format.h"
#include "engine/base/record.h"
#include "game/net/messages/bundle_activity.h"
#include "game/net/messages/shop.h"
#include "server/endpoint.h"

namespace server {

struct OfferDates {
    Text name;
    // With these defaults the age is 0 each day, so an offer that names no dates is on every day,
    // as a new round of one day.
    int everyDays = 1, firstDay = 0, days = 1;
};
RECORD(OfferDates)

// The day on which the round of today has begun; none between two rounds.
static std::optional<int64_t> FirstDayOfRound(int everyDays, int firstDay, int days, int64_t now) {
    // Days are counted whole from 1970, in UTC. With everyDays 7, firstDay 3 and days 2, day 18
    // has the age 15 % 7 = 1, so the round began on day 17; day 19 has the age 2 and falls between
    // two rounds. The max keeps an everyDays of 0 from dividing by zero.
    int64_t today = now / DayMs, age = (today - firstDay) % std::max(everyDays, 1);
    return age >= 0 && age < days ? std::optional(today - age) : std::nullopt;
}

ENDPOINT(GetNewResBundles) {
    SGetNewResBundles answer;
    for (const OfferDates& offer : call.data.ReadJson<List<OfferDates>>("offers.json")) {
        std::optional<int64_t> begun = FirstDayOfRound(offer.everyDays, offer.firstDay, offer.days, call.now);
        if (!begun) continue;
        BundleResActivity bundle;
        // The first day is part of the id, so it stays the same throughout a round and differs in
        // the next one.
        bundle.bundleId = Format("{0}-{1}", offer.name, *begun);
        bundle.startTime = *begun * DayMs;
        bundle.endTime = bundle.startTime + offer.days * DayMs;
        bundle.config = call.data.Read(Format("offers/{0}.json", offer.name));
        answer.bundleActivities.push_back(bundle);
    }
    return answer;
}

struct GemSale {
    uint32_t pack{};
    Text id, type;
    List<int> data;
    uint64_t start{}, end{};
    int everyDays{}, firstDay{}, days{};  // or else it comes round, each time as a new sale
    int style{};
    Text openType, openParam, config;
};
RECORD(GemSale)

ENDPOINT(GetShopConfig) {
    SGetShopConfig answer;
    // Taken by value, since the loop rewrites the id and the dates and fills up the data.
    for (GemSale sale : call.data.ReadJson<List<GemSale>>("gem_sales.json")) {
        // A sale without everyDays goes out with the start and end of the file, whatever the time
        // is now.
        if (sale.everyDays > 0) {
            std::optional<int64_t> begun = FirstDayOfRound(sale.everyDays, sale.firstDay, sale.days, call.now);
            if (!begun) continue;
            sale.id = Format("{0}-{1}", sale.id, *begun);
            sale.start = *begun * DayMs;
            sale.end = sale.start + sale.days * DayMs;
        }
        while (sale.data.size() < 3) sale.data.push_back(0);
        ShopSaleConfig entry;
        entry.shopItemId = sale.pack;
        entry.shopSaleInsId = sale.id;
        entry.shopSaleType = sale.type;
        // The padding above makes these three indices valid for a shorter list; what stands after
        // the third is not sent.
        entry.shopSaleData1 = sale.data[0];
        entry.shopSaleData2 = sale.data[1];
        entry.shopSaleData3 = sale.data[2];
        entry.startTime = sale.start;
        entry.endTime = sale.end;
        entry.displayStyle = sale.style;
        entry.openType = sale.openType;
        entry.openParam = sale.openParam;
        entry.config = sale.config;
        answer.shopSaleConfigs.push_back(entry);
    }
    return answer;
}

}  // namespace server
