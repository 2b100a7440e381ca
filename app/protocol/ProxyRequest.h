#pragma once

#include "protocol/Request.h"

/// A batch: several requests in one exchange with a server, answered in order.
///
///     ProxyRequest batch({this, [this] { showShop(); }});
///     batch.addRequest({"getShop", {type}});
///     batch.sendRequest();
///
/// Refused requests change nothing; their error texts are shown to the player, unless an error listener takes
/// the codes. A lost connection is offered to be tried again, a lost session is opened again without a word.
/// Copies are the same batch. What comes after the next login has begun is dropped.
class ProxyRequest {
public:
    /// The listener hears once, when every request was accepted and applied. The mask covers the screen until
    /// the answer is there.
    explicit ProxyRequest(Listener<> listener = {}, bool mask = true);

    void addRequest(Request request);
    /// Hears every failing code in place of the player: of a request, the HTTP status, or -1 for an answer that
    /// can't be read.
    void registerErrorListener(Listener<int64_t> listener);
    /// Another server than the game's own.
    void setUrl(const std::string& url);
    /// Nothing is shown or tried again when it fails.
    void setSilent();
    /// Only asks. When it doesn't cover the screen, it does so between the player's deeds, and again when he
    /// has done something before the answer came.
    void keepCurrent();

    /// Parameters go out as they are now. Once the game runs, exchanges start a second apart.
    void sendRequest();

    struct Batch;

private:
    std::shared_ptr<Batch> batch_;
};
