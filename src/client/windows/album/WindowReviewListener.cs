/*
 * Links the review window to the service: requests from the window go to ReviewService, and the
 * notifications for fetched and sent reviews go straight to the view's updateScore and
 * onReviewSent.
 */
using module.service;

namespace module.listener;

public sealed class WindowReviewListener : ListenerBase
{
    [Inject] readonly WindowReview view = null!;
    [Inject] readonly ReviewService service = null!;

    public override void start()
    {
        sys.listen(MonsterEvent.QUERY_REVIEW, onQuery);
        sys.listen(MonsterEvent.EDIT_REVIEW, onEdit);
        sys.listen(MonsterNotification.REVIEW_RETRIEVE, view.updateScore);
        sys.listen(MonsterNotification.REVIEW_SENT, view.onReviewSent);
    }

    void onQuery(int template) => service.get(template);
    void onEdit(int template, int area, int score) => service.score(template, area, score);
}
