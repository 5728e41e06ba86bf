using pb_user;
using static Received;
using User = runtime.user.User;

namespace module.service;

/// <summary>Changes come one by one: what a message lacks stays as it is.</summary>
public sealed partial class UserService
{
    void updateHandler(S_UPDATE message)
    {
        var user = Runtime.user;
        if (message.HasName) user.name = message.Name;
        if (message.HasLevel) riseTo(message.Level);
        if (message.HasExp) user.exp = message.Exp;
        if (message.HasRepMonster) represent(message.RepMonster);
        if (message.HasMaxLevelUtc) user.maxLevelUtc = message.MaxLevelUtc;
        updatePurse(user, message);
        if (message.UserbuffCardCount > 0)
        {
            foreach (var card in message.UserbuffCardList) user.updateCard(card.Id, card.Count);
            sys.dispatch(UserNotification.ITEM_UPDATE);
        }
        bool itemsChanged = updateItems(user, message);
        sys.dispatch(UserNotification.UPDATE);
        if (itemsChanged) sys.dispatch(UserNotification.ITEM_UPDATE);
    }

    /// <summary>
    /// A battle tells about the new level at its end, also if it came while that was on its way, and the hall if it came during anything else.
    /// A login may name one that he has not seen.
    /// </summary>
    static void riseTo(int level)
    {
        Runtime.user.level = level;
        Runtime.user.levelUped = LevelManager.curScene != SCENE.UI || View.isCovered;
        // It also tells about an earlier one that has waited.
        if (!Runtime.user.levelUped) View.open(WINDOW_ID.LEVELUP);
        sys.dispatch(UserNotification.LEVELUP);
    }

    static void represent(int monsterId)
    {
        Runtime.user.repMonsterId = monsterId;
        if (Runtime.monster?.get(monsterId) is not { } monster) return;
        monster.isRep = true;
        sys.dispatch(MonsterNotification.UPDATE, monster);
    }

    static void updatePurse(User user, S_UPDATE message)
    {
        if (message.HasRtapoint) user.rtapoint = count(message.Rtapoint);
        if (message.HasGold) user.gold = count(message.Gold);
        if (message.HasDiamond) user.realDiamond = count(message.Diamond);
        if (message.HasSoulmonCount) user.soulmon = count(message.SoulmonCount);
        if (message.HasGlory) user.glory = count(message.Glory);
        if (message.HasInvitation) user.invitation = count(message.Invitation);
        if (message.HasBattery) user.battery = count(message.Battery);
        if (message.HasDecienergy) user.decienergy = count(message.Decienergy);
        if (message.HasDecienergyMax) user.energyMax = count(message.DecienergyMax) / User.energyUnit;
        if (message.HasGuildpoint) user.guildpoint = count(message.Guildpoint);
        if (message.HasToken) user.token = count(message.Token);
        if (message.HasNextEnergyUtc) user.energyTime = Runtime.time.until(message.NextEnergyUtc);
        if (message.HasNextInvitationUtc) user.invitationTime = Runtime.time.until(message.NextInvitationUtc);
    }

    /// <returns>Whether the inventory looks different now. Batteries lie there too.</returns>
    static bool updateItems(User user, S_UPDATE message)
    {
        bool changed = message.HasBattery;
        if (take(message.HasLuckycharm)) user.luckycharm = count(message.Luckycharm);
        if (take(message.HasDevilmonCount)) user.devilmon = count(message.DevilmonCount);
        if (take(message.HasDevilmon4Count)) user.devilmonLesser = count(message.Devilmon4Count);
        if (take(message.HasMushroomCount)) user.mushroomCount = count(message.MushroomCount);
        if (take(message.HasEvolvemon2Count)) user.evolvemonDict[2] = count(message.Evolvemon2Count);
        if (take(message.HasEvolvemon3Count)) user.evolvemonDict[3] = count(message.Evolvemon3Count);
        if (take(message.HasEvolvemon4Count)) user.evolvemonDict[4] = count(message.Evolvemon4Count);
        if (take(message.HasEvolvemon5Count)) user.evolvemonDict[5] = count(message.Evolvemon5Count);
        if (take(message.HasBottle)) user.expBottle = new() { count = count(message.Bottle.Count), exp = count(message.Bottle.Exp) };
        if (take(message.HasDoubleExpCard)) user.doubleExpCard = count(message.DoubleExpCard);
        if (take(message.HasFreeUnequipCard)) user.freeUnequipCard = count(message.FreeUnequipCard);
        if (take(message.HasGuildRenamer)) user.guildRenamer = count(message.GuildRenamer);
        if (take(message.HasRenameCard)) user.renameCard = count(message.RenameCard);
        if (take(message.HasGuildSpeaker)) user.guildSpeaker = count(message.GuildSpeaker);
        return changed;

        bool take(bool isThere)
        {
            changed |= isThere;
            return isThere;
        }
    }
}
