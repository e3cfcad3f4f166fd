#pragma once

#include <string>
#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class Multipacket;

// How much of a resource the player has against what is needed. It follows the player's amount, and sells what is
// missing one unit at a time.
class ResourceModel : public Object {
public:
    ResourceModel(std::string_view id, int required);
    ~ResourceModel() override;

    const std::string resourceId;
    const int requiredAmount;
    const Value resourceData;  // its row
    const std::string name;
    const std::string imageUrl;
    const Ref<Multipacket> resourcesPacket;  // one unit; not kept up once nothing is missing
    Signal<> updated;                        // the player's amount has changed, or the price

    int missing() const { return requiredAmount > playersAmount_ ? requiredAmount - playersAmount_ : 0; }
    bool meetsRequirements() const { return missing() == 0; }
    std::string getAmountRequiredText() const;  // "3/10"

    // The primary cost is in premium currency, the other one in hearts. What has no price is not for sale.
    bool hasPrice(bool usePrimaryCost = true) const;
    std::string getPieceLabel(bool usePrimaryCost = true) const;  // "1 egg: ", and its price
    void buyMissing(bool usePrimaryCost, std::string_view buySource = "market_popup",
                    std::string_view orboChargeStat = {});
    void addBought(int amount);  // for whoever has paid for it in another cart
    void askFriendForAResource();

    void destroy();

private:
    void onStatusChanged(const std::string& what);
    void update();

    int playersAmount_ = 0;
};

}  // namespace fern
