/*
 * Runs two rune games and one monster game: the init methods build their state from a full
 * message, and the public methods send the player's steps. The rune games get their changes
 * through update messages, which touch only Runtime.loopevent; their answers mainly notify the
 * view and write only to Runtime.loopevent_expired, when the running event lacks that game. The
 * monster game has no update message, so its answers add the monster and set the chosen id
 * themselves.
 */
using commdef;
using op;
using pb_loopevent;
using runtime.loopevent;
using runtime.monster;
using runtime.rune;

namespace module.service;

/// <summary>Games that end with a rune or a monster. The last event is changed by the answers alone, the running one by changes that come before.</summary>
public sealed partial class LoopeventService
{
    void listenToWorkshops()
    {
        recv<S_RC_UPDATE>(RC_UpdateHandler);
        recv<S_RC_CREATE>(RC_CreateHandler);
        recv<S_RC_RANDOM_ATTR>(RC_RandomAttrHandler);
        recv<S_RC_CONFIRM_ATTR>(RC_ConfirmAttrHandler);
        recv<S_RC_GET>(RC_GetHandler);
        recv<S_RP_UPDATE>(RP_UpdateHandler);
        recv<S_RP_CHOOSE_SEED>(RP_ChooseSeedHandler);
        recv<S_RP_POWERUP>(RP_PowerupHandler);
        recv<S_RP_RESET>(RP_ResetHandler);
        recv<S_RP_GET>(RP_GetHandler);
        recv<S_MC_SUMMON>(MC_SummonHandler);
        recv<S_MC_SUMMON_REPEAT>(MC_SummonRepeatHandler);
        recv<S_MC_GET>(MC_GetHandler);
    }

    public void RC_Create(int type, int slot, int attr) =>
        send(OPCODE.LOOPEVENT_C_RC_CREATE, C_RC_CREATE.CreateBuilder().SetType(type).SetPosition((RUNE_SLOT)slot).SetMainAttr((RUNE_ATTR)attr).Build());
    public void RC_RandomSubAttr() => send(OPCODE.LOOPEVENT_C_RC_RANDOM_ATTR, C_RC_RANDOM_ATTR.DefaultInstance);
    public void RC_ConfirmSubAttr(bool isNew) => send(OPCODE.LOOPEVENT_C_RC_CONFIRM_ATTR, C_RC_CONFIRM_ATTR.CreateBuilder().SetUseNewAttr(isNew).Build());
    public void RC_Get() => send(OPCODE.LOOPEVENT_C_RC_GET, C_RC_GET.DefaultInstance);

    public void RP_SelectSeed(int runeId, RUNE_ATTR[] locked) =>
        send(OPCODE.LOOPEVENT_C_RP_CHOOSE_SEED, C_RP_CHOOSE_SEED.CreateBuilder().SetRuneId(runeId).AddRangeLockedAttr(locked).Build());
    public void RP_Powerup() => send(OPCODE.LOOPEVENT_C_RP_POWERUP, C_RP_POWERUP.DefaultInstance);
    public void RP_Reset() => send(OPCODE.LOOPEVENT_C_RP_RESET, C_RP_RESET.DefaultInstance);
    public void RP_Get() => send(OPCODE.LOOPEVENT_C_RP_GET, C_RP_GET.DefaultInstance);

    public void MC_Summon() => send(OPCODE.LOOPEVENT_C_MC_SUMMON, C_MC_SUMMON.DefaultInstance);
    public void MC_SummonRepeat(int monsterId) => send(OPCODE.LOOPEVENT_C_MC_SUMMON_REPEAT, C_MC_SUMMON_REPEAT.CreateBuilder().SetMonsterId(monsterId).Build());
    public void MC_Get(int summonId) => send(OPCODE.LOOPEVENT_C_MC_GET, C_MC_GET.CreateBuilder().SetSummonId(summonId).Build());

    static RunecustomInfo initRuneCustom(RuneCustom sent, SCHOOL themeSchool, LOOPEVENT_TYPE type)
    {
        // The set belongs to the new info, so its fields are filled one by one below.
        var info = new RunecustomInfo { themeSchool = themeSchool, template = DBC.loopevents[type], subAttr = read(sent.ExtraAttrList), newSubAttr = read(sent.ExtraAttrNewList), getted = sent.Getted };
        info.set.type = sent.Type;
        info.set.position = sent.Position;
        info.set.mainAttr = sent.MainAttr;
        return info;
    }

    /// <summary>
    /// An empty list becomes null, so there is one way to say that no attributes are there. It
    /// matches the null that RC_ConfirmAttrHandler leaves behind once the choice is made.
    /// </summary>
    static List<RuneAttr>? read(IReadOnlyList<pb_common.RuneBaseAttr> sent) => sent.Count == 0 ? null : [.. sent.Select(RuneAttr.fromProto)];

    static RunepowerupInfo initRunePowerup(RunePowerup sent, SCHOOL themeSchool, LOOPEVENT_TYPE type) =>
        new() { themeSchool = themeSchool, template = DBC.loopevents[type], rune = sent.HasRune ? read(sent.Rune) : null, lockedAttrs = [.. sent.Lock.AttrList], getted = sent.Getted };

    static Rune read(pb_common.RuneData sent)
    {
        // A fresh object is made each time, so an update swaps the rune in the info and does not
        // alter one that a view still holds.
        var rune = new Rune();
        rune.updateData(sent);
        return rune;
    }

    static MonstercustomInfo initMonsterCustom(MonsterCustom sent, SCHOOL themeSchool, LOOPEVENT_TYPE type)
    {
        var info = new MonstercustomInfo { themeSchool = themeSchool, template = DBC.loopevents[type], gettedId = sent.GettedId };
        info.monsters.AddRange(Received.read(sent.MonsterList, read));
        return info;
    }

    /// <summary>
    /// The initializer runs after the constructor, so the summon id replaces any id from the
    /// monster's data. MC_GetHandler finds the chosen monster by this id.
    /// </summary>
    static Monster read(SummonedMonster sent) => new(sent.Monster) { id = sent.SummonId };

    void RC_UpdateHandler(S_RC_UPDATE message)
    {
        // Without a running game there is nothing to write, but the notification still goes out.
        if (Runtime.loopevent.runecustom is { } info)
        {
            if (message.HasType) info.set.type = message.Type;
            if (message.HasPosition) info.set.position = message.Position;
            if (message.HasMainAttr) info.set.mainAttr = message.MainAttr;
            // The attributes come in a wrapper that may be absent: absent leaves them as they are,
            // while a wrapper with an empty list sets them to null.
            if (message.HasExtraAttr) info.subAttr = read(message.ExtraAttr.AttrList);
            if (message.HasExtraAttrNew) info.newSubAttr = read(message.ExtraAttrNew.AttrList);
            if (message.HasGetted) info.getted = message.Getted;
        }
        sys.dispatch(LoopeventNotification.RC_UPDATE);
    }

    void RC_CreateHandler(S_RC_CREATE message) => tell(succeeded(message, message.Result), LoopeventNotification.RC_CREATE);

    void RC_RandomAttrHandler(S_RC_RANDOM_ATTR message)
    {
        // The new attributes go to the view as an array; the info is not written here.
        if (succeeded(message, message.Result)) sys.dispatch(LoopeventNotification.RC_NEW_SUBATTR, message.NewAttrList.Select(RuneAttr.fromProto).ToArray());
    }

    /// <summary>While the running event has the same game, the answer speaks of that one.</summary>
    static RunecustomInfo? endedOrder => Runtime.loopevent.runecustom == null ? Runtime.loopevent_expired?.runecustom : null;

    void RC_ConfirmAttrHandler(S_RC_CONFIRM_ATTR message)
    {
        if (!succeeded(message, message.Result)) return;
        // Null while the running event has this game; its attributes then come through
        // RC_UpdateHandler, and only the second notification below is sent from here.
        if (endedOrder is { } info)
        {
            // Must come before the next line, which clears the new attributes. With old A and new
            // B, accepting leaves B and refusing leaves A; either way nothing waits for a choice
            // afterwards.
            if (message.UseNewAttr) info.subAttr = info.newSubAttr;
            info.newSubAttr = null;
            sys.dispatch(LoopeventNotification.RC_UPDATE);
        }
        sys.dispatch(LoopeventNotification.RC_CONFIRM_SUBATTR);
    }

    void RC_GetHandler(S_RC_GET message)
    {
        if (!succeeded(message, message.Result)) return;
        // Does nothing if there is no ended game to mark; the view is told in either case.
        endedOrder?.getted = true;
        sys.dispatch(LoopeventNotification.RC_UPDATE);
    }

    void RP_UpdateHandler(S_RP_UPDATE message)
    {
        if (Runtime.loopevent.runepowerup is { } info)
        {
            if (message.HasGetted) info.getted = message.Getted;
            // Replaces the rune as a whole, while an absent one leaves the old in place.
            if (message.HasRune) info.rune = read(message.Rune);
            if (message.HasLock) info.lockedAttrs = [.. message.Lock.AttrList];
        }
        sys.dispatch(LoopeventNotification.RP_UPDATE);
    }

    void RP_ChooseSeedHandler(S_RP_CHOOSE_SEED message) => tell(succeeded(message, message.Result), LoopeventNotification.RP_SELECTED);
    /// <summary>
    /// The view hears of a failure too, unlike the other rune answers, which stay silent when
    /// refused.
    /// </summary>
    void RP_PowerupHandler(S_RP_POWERUP message) =>
        sys.dispatch(succeeded(message, message.Result) ? LoopeventNotification.RP_POWERUPED : LoopeventNotification.RP_POWERUP_FAILED);
    void RP_ResetHandler(S_RP_RESET message) => tell(succeeded(message, message.Result), LoopeventNotification.RP_RESETED);

    void RP_GetHandler(S_RP_GET message)
    {
        if (!succeeded(message, message.Result)) return;
        // The same rule as endedOrder: the last event is marked only if the running one lacks this
        // game.
        if (Runtime.loopevent.runepowerup == null) Runtime.loopevent_expired?.runepowerup?.getted = true;
        sys.dispatch(LoopeventNotification.RP_UPDATE);
    }

    void MC_SummonHandler(S_MC_SUMMON message) => welcome(succeeded(message, message.Result), message.Monster);
    /// <summary>
    /// A repeated summon takes the same path as the first and adds another monster; those summoned
    /// before stay in the list.
    /// </summary>
    void MC_SummonRepeatHandler(S_MC_SUMMON_REPEAT message) => welcome(succeeded(message, message.Result), message.Monster);

    static void welcome(bool done, SummonedMonster sent)
    {
        // The result is tested first, so the monster of a refused answer is not read.
        if (!done || Received.part(sent, read) is not { } monster) return;
        // Joins the list before the notification, so listeners find it there. Only the running
        // event gets it; without that game the window still opens.
        Runtime.loopevent.monstercustom?.monsters.Add(monster);
        View.open(WINDOW_ID.FISSION, monster);
        sys.dispatch(LoopeventNotification.MC_SUMMONED);
    }

    void MC_GetHandler(S_MC_GET message)
    {
        if (!succeeded(message, message.Result)) return;
        if (message.HasGettedId)
        {
            // The running game is preferred, then that of the last event. With neither, the method
            // ends without a notification.
            if ((Runtime.loopevent.monstercustom ?? Runtime.loopevent_expired?.monstercustom) is not { } info) return;
            info.gettedId = message.GettedId;
            // Compares summon ids. If the monster is not in the list, the choice is still recorded
            // and only the window is left out.
            if (info.monsters.Find(monster => monster.id == info.gettedId) is { } taken) View.open(WINDOW_ID.FISSION, taken);
        }
        sys.dispatch(LoopeventNotification.MC_UPDATE);
    }

    /// <summary>
    /// For answers that need no more than a notification on success; a refusal sends none from
    /// here.
    /// </summary>
    static void tell(bool done, string notification)
    {
        if (done) sys.dispatch(notification);
    }
}
