// One request on its way: it waits for the login, goes over the wire, and ends in one of APIManager's two queues.
#pragma once

#include "engine/base/http.h"
#include "game/net/api_manager.h"
#include "game/net/wire/bodies.h"
#include "game/net/wire/endpoints.h"

namespace net {

class APICall {
public:
    static Routine Run(Ref<APIManager> api, APIEntry entry, Maybe<Message> request, APIManager::Done done);

private:
    APICall(Ref<APIManager> api, const APIEntry& entry, APIManager::Done done);

    void Pack(Maybe<Message> request) const;
    void Transfer(WireBody body) const;
    void Unpack(const HttpAnswer& received) const;
    void Judge(const HttpAnswer& received, Maybe<Message> answer) const;
    void End(APIManager::Outcome outcome) const;

    Ref<APIManager> api;
    APIEntry entry;
    APIManager::Done done;
    int timeout;  // in seconds
};

}  // namespace net
