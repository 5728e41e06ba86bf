/*
 * Asks the server for the reviews of a kind of monster and sends the player's score for one area
 * of them. Nothing is stored: each answer goes straight on as a notification. Both requests name
 * the template and not a single monster of the player.
 */
using op;
using pb_review;
using runtime.monster;

namespace module.service;

/// <summary>What players think of each kind of monster.</summary>
public sealed class ReviewService : ServiceBase
{
    public override void start()
    {
        recv<S_GET>(getHandler);
        recv<S_SCORE>(scoreHandler);
    }

    public void get(int templateId) => send(OPCODE.REVIEW_C_GET, C_GET.CreateBuilder().SetMonsterId(templateId).Build());

    public void score(int templateId, int areaId, int score) =>
        send(OPCODE.REVIEW_C_SCORE, C_SCORE.CreateBuilder().SetMonsterId(templateId).SetAreaId(areaId).SetScore(score).Build());

    void getHandler(S_GET message)
    {
        // A success without a monster dispatches nothing.
        if (succeeded(message, message.Result) && message.HasMonster) sys.dispatch(MonsterNotification.REVIEW_RETRIEVE, new MonsterReviewVO(message.Monster));
    }

    void scoreHandler(S_SCORE message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(MonsterNotification.REVIEW_SENT);
    }
}
