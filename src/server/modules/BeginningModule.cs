/*
 * Records which dialogs and guides a newcomer has completed, pays the reward of a dialog, and sets
 * up a new player's first monsters. The handlers check the requested id against the tables, then
 * read and replace the player's newbie record. A repeated completion gets an ALREADY_COMPLETE
 * answer and not a refusal. welcome fills the same record when the introduction is skipped, and
 * initial returns it.
 */
using commdef;
using protocol;
using server.game;
using server.modules.monsters;

namespace server.modules;

/// <summary>Helps newcomers along: the introduction, dialogs and guides that were seen.</summary>
sealed class BeginningModule(bool tellsStory) : IServerModule
{
    public void register(Router router)
    {
        // Compares the two flags as a pair and yields null when neither has changed. A missing
        // earlier record counts as false and false, so a first record with both flags unset yields
        // null too.
        router.tell<pb_newbie.S_INIT>(static (_, before, after) =>
            (after!.MonsterPowerupUsed, after.MonsterEvolveUsed) == (before?.MonsterPowerupUsed ?? false, before?.MonsterEvolveUsed ?? false) ? null
            : pb_newbie.S_UPDATE.CreateBuilder().SetMonsterPowerupUsed(after.MonsterPowerupUsed).SetMonsterEvolveUsed(after.MonsterEvolveUsed).Build());
        router.on<pb_newbie.C_COMPLETE_DIALOG>(static (player, request) =>
        {
            if (!DBC.dialogs.TryGetValue(request.DialogId, out var dialog)) throw new Refused(pb_newbie.S_COMPLETE_DIALOG.Types.ErrorCode.INVALID_DIALOG_ID);
            var (seen, answer) = (player.get<pb_newbie.S_INIT>(), pb_newbie.S_COMPLETE_DIALOG.CreateBuilder().SetDialogId(dialog.id));
            // Some talks are held again and again; they open and bring something only once.
            if (seen.CompleteDialogList.Contains(dialog.id)) return answer.SetResult(pb_newbie.S_COMPLETE_DIALOG.Types.ErrorCode.ALREADY_COMPLETE).Build();
            // The dialog joins the list before its goods are given. A second completion returns
            // above and does not reach Goods.
            player.set(seen.ToBuilder().AddCompleteDialog(dialog.id).Build());
            Goods.give(player, dialog.rewardType, dialog.rewardParam, dialog.rewardCount);
            return answer.Build();
        });
        router.on<pb_newbie.C_COMPLETE_GUIDE>(static (player, request) =>
        {
            if (!DBC.guides.ContainsKey(request.GuideId)) throw new Refused(pb_newbie.S_COMPLETE_GUIDE.Types.ErrorCode.INVALID_GUIDE_ID);
            var (seen, answer) = (player.get<pb_newbie.S_INIT>(), pb_newbie.S_COMPLETE_GUIDE.CreateBuilder().SetGuideId(request.GuideId));
            if (seen.CompleteGuideList.Contains(request.GuideId)) return answer.SetResult(pb_newbie.S_COMPLETE_GUIDE.Types.ErrorCode.ALREADY_COMPLETE).Build();
            player.set(seen.ToBuilder().AddCompleteGuide(request.GuideId).Build());
            return answer.Build();
        });
    }

    /// <summary>Who fights in the introduction stays with the player, whether he begins with it or after it.</summary>
    public void welcome(Player player)
    {
        int introduction = DBC.clientConstants.beginnerTrain;
        if (!tellsStory)
        {
            // Both records here are built from nothing and not from what the player has, so
            // earlier progress would be lost if this ran for somebody who had already played.
            player.set(pb_train.S_INIT.CreateBuilder().AddClearedTrain(introduction).Build());
            // Nobody speaks of a fight that the player has not seen.
            var talks = DBC.dialogs.Values.Where(talk => talk.condition == DIALOG_TRIGGER_TYPE.DTT_TRAIN_END && talk.param1 == introduction);
            player.set(pb_newbie.S_INIT.CreateBuilder().AddRangeCompleteDialog(talks.Select(static talk => talk.id)).Build());
        }
        // The allies come at their default star and at level 1, which is what obtain uses when no
        // level is given.
        foreach (var friend in DBC.trainAllies[introduction])
        {
            int template = DBC.trainMonsters[friend.monsterPresetId].templateId;
            player.obtain(MonsterRecords.body(template), DBC.monsters[template].defaultStar);
        }
        // Must come after the loop: First throws on an empty collection, and the key it takes is
        // the id of a monster in the bag.
        player.change(user => user.RepMonster = player.all<pb_monster.RawMonster>().First().Key);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<pb_newbie.S_INIT>();
    }
}
