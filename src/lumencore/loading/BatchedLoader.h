#pragma once

#include <unordered_map>
#include <vector>

#include "lumencore/loading/BinaryLoader.h"
#include "lumencore/loading/BitmapLoader.h"
#include "lumencore/loading/TextLoader.h"

namespace fern::lumencore {

// Loads several files together, and is complete when all of them are done. A file that fails counts as done, unless the
// batch stops on errors: then it sends "error", and loading it again reads what is still missing.
//
// Further event: "child_complete", with the child's name.
class BatchedLoader : public Loader {
public:
    static constexpr EventType CHILD_COMPLETE = "child_complete";

    bool stopOnError = false;

    explicit BatchedLoader(Device& device, std::string name = {}, std::string url = {},
                           const Listener& onComplete = {});

    // Children of a batch that has started are started at once.
    void addChild(const Ref<Loader>& child) { addChildren({child}); }
    void addChildren(const std::vector<Ref<Loader>>& children);
    // Children stay here after they are complete. Empty when there is none of that name and kind.
    Ref<Loader> getChild(const std::string& name) const;
    Ref<BinaryLoader> getBinaryChild(const std::string& name) const { return refCast<BinaryLoader>(getChild(name)); }
    Ref<BitmapLoader> getBitmapChild(const std::string& name) const { return refCast<BitmapLoader>(getChild(name)); }
    Ref<TextLoader> getTextChild(const std::string& name) const { return refCast<TextLoader>(getChild(name)); }

    void load() override;
    bool hasStarted() const { return started_; }

private:
    void startChild(Loader& child);
    void onChildComplete(std::string_view name);
    void onChildError(std::string_view name);
    void childDone(std::string_view name);

    std::vector<Ref<Loader>> pending_;
    std::unordered_map<std::string, Ref<Loader>> children_;
    bool started_ = false;
    bool stopped_ = false;
};

}  // namespace fern::lumencore
