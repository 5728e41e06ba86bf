/*
 * Runs the lessons between a pupil and a mentor: requests, the daily energy for both, gifts of
 * runes, and quests that count all this. Who teaches whom lives in the shared Ties, where a tie
 * runs from the pupil to the mentor, while days, counters and waiting shares live in each player's
 * own Lessons. The handlers check everything first and throw Refused before they change anything.
 * Lessons start through begin and stop through end, whether a player asks for it or tick does.
 * SocialModule puts the people into the state and calls describe and difference for the rest.
 */
using commdef;
using dbc;
using pb_kept;
using pb_social;
using protocol;
using server.game;
using server.modules.chat;
using server.modules.gear;
using Rune = pb_common.Rune;

namespace server.modules.social;

/// <summary>Newcomers learn from others, and both have something from it each day. What it brings is the player's own.</summary>
sealed class LessonModule(Players players, Ties ties, Whispers whispers) : IServerModule
{
    const int mostSent = 5;

    /// <summary>After so many seconds residents who know everything take a pupil.</summary>
    const int thinking = 20;

    /// <summary>
    /// Read anew from the tables at each use, so no copy of the limits and rewards is kept here.
    /// </summary>
    static SocialConstants rules => DBC.socialConstants;

    /// <summary>
    /// Needed to ask who wears a rune, for a worn one can't be given away.
    /// </summary>
    readonly RuneGear gear = new();

    public void register(Router router)
    {
        router.on<C_MENTEE_REQUEST_SEND>(ask);
        router.on<C_MENTEE_REQUEST_CANCEL>(cancel);
        router.on<C_MENTEE_REQUEST_ANSWER>(answer);
        router.on<C_MENTEE_DISBAND>(leaveMentor);
        router.on<C_MENTOR_DELETE>(sendOn);
        router.on<C_MENTEE_DAILY_ENERGY>(takeFromMentor);
        router.on<C_MENTOR_DAILY_ENERGY>(takeFromPupil);
        router.on<C_MENTOR_GIFT>(give);
        router.on<C_QUEST_COLLECT>(collect);
    }

    /// <summary>All but the people.</summary>
    public static void describe(Player player, S_INIT.Builder state)
    {
        // Whether today's energy was taken is not stored as a flag but follows from comparing the
        // stored day with the present one. So it turns false by itself when the day changes, and
        // nothing has to reset it.
        var lessons = player.get<Lessons>();
        state.SetMenteeEnergyCollected(lessons.Day == Now.day).AddRangeMentorEnergyId(lessons.EnergyIdList).SetGiftReuseUtc(lessons.GiftReuseUtc)
            .AddRangeQuest(DBC.socialQuests.Values.Select(row => MentorQuestData.CreateBuilder().SetQuestId(row.id).SetCurrentValue(reached(player, row))
                .SetCollectTimes(collected(player, row.id)).Build()));
    }

    /// <summary>
    /// Compares two states made by describe and yields a message for each thing that differs. The
    /// people in the state are compared by SocialModule.
    /// </summary>
    public static IEnumerable<Message> difference(S_INIT before, S_INIT now)
    {
        if (before.MenteeEnergyCollected != now.MenteeEnergyCollected) yield return S_UPDATE.CreateBuilder().SetMenteeEnergyCollected(now.MenteeEnergyCollected).Build();
        if (before.GiftReuseUtc != now.GiftReuseUtc) yield return S_UPDATE.CreateBuilder().SetGiftReuseUtc(now.GiftReuseUtc).Build();
        // What is taken, the answer tells, or that the pupil has left.
        foreach (long pupil in now.MentorEnergyIdList.Except(before.MentorEnergyIdList)) yield return S_UPDATE.CreateBuilder().SetNewMentorEnergy(pupil).Build();
        // Zip pairs the quests by position, not by id. That holds because describe writes a row
        // for each quest of the table in the table's order, even for quests without progress;
        // leaving some out there would pair the wrong ones here.
        foreach (var (old, quest) in before.QuestList.Zip(now.QuestList))
            if (!old.Equals(quest)) yield return Difference.fill(S_QUEST_UPDATE.CreateBuilder().SetQuestId(quest.QuestId), old, quest).Build();
    }

    /// <summary>
    /// Progress is read from the counters in Lessons and never stored with the quest. A condition
    /// of another type stays at 0, so a new type needs a case here and something that counts it.
    /// </summary>
    static int reached(Player player, SocialQuestTemplate row) => row.condition.type switch
    {
        SOCIAL_QUEST_CONDITION.SQD_OWN_MENTEE_N_COUNT => player.get<Lessons>().Pupils,
        SOCIAL_QUEST_CONDITION.SQD_COLLECT_MENTOR_ENERGY_N_TIMES => player.get<Lessons>().Energies,
        SOCIAL_QUEST_CONDITION.SQD_GIVE_RUNE_N_TIMES => player.get<Lessons>().Gifts,
        _ => 0
    };

    /// <summary>
    /// A quest without a row has not been collected yet, which counts as zero times.
    /// </summary>
    static int collected(Player player, int quest) => player.all<MentorQuestData>().find(quest)?.CollectTimes ?? 0;

    /// <summary>
    /// A built message can't be altered, so the change goes into a builder made from the present
    /// Lessons, and the result replaces the old one. Read Lessons again after calling this, as an
    /// earlier reference still shows the old values.
    /// </summary>
    static void change(Player player, Action<Lessons.Builder> change)
    {
        var lessons = player.get<Lessons>().ToBuilder();
        change(lessons);
        player.set(lessons.Build());
    }

    /// <summary>
    /// The direction decides the role: the pupil is at from and the mentor at to. The same person's
    /// ties may hold both roles, so the kind alone is not enough here or in pupilsOf.
    /// </summary>
    Tie? mentorOf(long pupil) => ties.of(pupil).FirstOrDefault(tie => tie.kind == TieKind.lessons && tie.from == pupil);
    int pupilsOf(long mentor) => ties.of(mentor).Count(tie => tie.kind == TieKind.lessons && tie.to == mentor);
    /// <summary>
    /// Starts from the pupil's side and then compares the mentor, so null means that this pupil
    /// learns from somebody else or from nobody.
    /// </summary>
    Tie? pupil(long mentor, long pupil) => mentorOf(pupil) is { } tie && tie.to == mentor ? tie : null;
    Tie? request(long from, long to) => ties.of(from).FirstOrDefault(tie => tie.kind == TieKind.lessonRequest && tie.from == from && tie.to == to);

    /// <summary>Residents can teach any number.</summary>
    bool isFull(long mentor) => Residents.find(mentor) == null && pupilsOf(mentor) >= rules.menteeMaxCount;

    /// <summary>
    /// The order of the checks decides which error the player sees when several apply. The asker
    /// must be a newcomer and the one he asks must not be, and a request is refused at once when
    /// the mentor has no room.
    /// </summary>
    S_MENTEE_REQUEST_SEND ask(Player player, C_MENTEE_REQUEST_SEND asked)
    {
        if (asked.UserId == player.id || players.about(asked.UserId) == null) throw new Refused(S_MENTEE_REQUEST_SEND.Types.ERROR_CODE.USER_NOT_EXISTS);
        if (ties.of(player.id).Count(tie => tie.kind == TieKind.lessonRequest && tie.from == player.id) >= mostSent)
            throw new Refused(S_MENTEE_REQUEST_SEND.Types.ERROR_CODE.REQUEST_COUNT_LIMIT);
        if (request(player.id, asked.UserId) != null) throw new Refused(S_MENTEE_REQUEST_SEND.Types.ERROR_CODE.DUPLICATED_REQUEST);
        if (mentorOf(player.id) != null) throw new Refused(S_MENTEE_REQUEST_SEND.Types.ERROR_CODE.IS_MENTEE_ALREADY);
        if (!Newcomers.contain(player)) throw new Refused(S_MENTEE_REQUEST_SEND.Types.ERROR_CODE.NOT_NEWBIE);
        if (Newcomers.contain(players, asked.UserId)) throw new Refused(S_MENTEE_REQUEST_SEND.Types.ERROR_CODE.TARGET_IS_NEWBIE);
        if (isFull(asked.UserId)) throw new Refused(S_MENTEE_REQUEST_SEND.Types.ERROR_CODE.TARGET_MENTEE_MAX);
        ties.add(player.id, asked.UserId, TieKind.lessonRequest);
        return S_MENTEE_REQUEST_SEND.DefaultInstance;
    }

    S_MENTEE_REQUEST_CANCEL cancel(Player player, C_MENTEE_REQUEST_CANCEL asked)
    {
        // Looks for a request from this player, so one that he received can't be cancelled this
        // way.
        ties.remove(request(player.id, asked.UserId) ?? throw new Refused(S_MENTEE_REQUEST_CANCEL.Types.ERROR_CODE.NO_REQUEST));
        return S_MENTEE_REQUEST_CANCEL.DefaultInstance;
    }

    S_MENTEE_REQUEST_ANSWER answer(Player player, C_MENTEE_REQUEST_ANSWER given)
    {
        // The one who answers is the mentor, so the request is sought from the other player to
        // him.
        var wish = request(given.UserId, player.id) ?? throw new Refused(S_MENTEE_REQUEST_ANSWER.Types.ERROR_CODE.NO_REQUEST);
        if (given.Accept)
        {
            // Room and mentor are checked again, for both may have changed since the request was
            // sent. A refusal here leaves the request standing.
            if (isFull(player.id)) throw new Refused(S_MENTEE_REQUEST_ANSWER.Types.ERROR_CODE.YOUR_MENTEE_MAX);
            if (mentorOf(given.UserId) != null) throw new Refused(S_MENTEE_REQUEST_ANSWER.Types.ERROR_CODE.ALREADY_HAS_MENTOR);
            begin(wish);
            // Keeps the highest number of pupils he had at one time, so the quest never loses
            // progress. With a record of 3, going down to 1 pupil and up to 2 leaves it at 3. It
            // must come after begin, or the new pupil would not be counted.
            change(player, lessons => lessons.SetPupils(Math.Max(lessons.Pupils, pupilsOf(player.id))));
        }
        else ties.remove(wish);
        return S_MENTEE_REQUEST_ANSWER.DefaultInstance;
    }

    /// <summary>One mentor is enough, so the others are not asked any more.</summary>
    void begin(Tie wish)
    {
        // This takes away the accepted wish as well, so callers need not remove it themselves.
        foreach (var other in ties.of(wish.from).Where(tie => tie.kind == TieKind.lessonRequest && tie.from == wish.from)) ties.remove(other);
        ties.add(wish.from, wish.to, TieKind.lessons);
    }

    /// <summary>
    /// The common way out for both sides. The tie goes first; then a share of energy that the
    /// mentor has not yet taken from this pupil is paid out, because takeFromPupil refuses once the
    /// tie is gone. If the mentor can't be opened, the tie is removed all the same.
    /// </summary>
    void end(Tie lessons)
    {
        ties.remove(lessons);
        if (players.open(lessons.to) is not { } mentor) return;
        // His share of the last day waits for nobody any more.
        if (mentor.get<Lessons>().EnergyIdList.Contains(lessons.from)) takeShare(mentor, lessons.from);
    }

    S_MENTEE_DISBAND leaveMentor(Player player, C_MENTEE_DISBAND asked)
    {
        end(mentorOf(player.id) ?? throw new Refused(S_MENTEE_DISBAND.Types.ERROR_CODE.NOT_MENTEE));
        return S_MENTEE_DISBAND.DefaultInstance;
    }

    S_MENTOR_DELETE sendOn(Player player, C_MENTOR_DELETE asked)
    {
        var lessons = pupil(player.id, asked.UserId) ?? throw new Refused(S_MENTOR_DELETE.Types.ERROR_CODE.NOT_YOUR_MENTEE);
        // A mentor can part just with a pupil who is not here and has been away for at least
        // menteeInactiveDays. When nothing is known about the pupil any more, this check is passed
        // over and the lessons can end.
        if (players.about(asked.UserId) is { } person && (person.isHere || Now.seconds - person.since < rules.menteeInactiveDays * timeutil.DAY_SECOND))
            throw new Refused(S_MENTOR_DELETE.Types.ERROR_CODE.MENTEE_IS_ACTIVE);
        end(lessons);
        return S_MENTOR_DELETE.DefaultInstance;
    }

    /// <summary>Once a day; then the mentor can have his share too, whenever he comes.</summary>
    S_MENTEE_DAILY_ENERGY takeFromMentor(Player player, C_MENTEE_DAILY_ENERGY asked)
    {
        var lessons = mentorOf(player.id) ?? throw new Refused(S_MENTEE_DAILY_ENERGY.Types.ERROR_CODE.NOT_MENTEE);
        if (player.get<Lessons>().Day == Now.day) throw new Refused(S_MENTEE_DAILY_ENERGY.Types.ERROR_CODE.IN_COOLDOWN);
        // Marking the day is what makes the next attempt today fail.
        change(player, static book => book.SetDay(Now.day));
        player.gainEnergy(rules.menteeDailyEnergy);
        // The pupil's id is listed at most once, so shares don't pile up: if the pupil takes
        // energy on three days while the mentor stays away, one share waits for him.
        if (players.open(lessons.to) is { } mentor && !mentor.get<Lessons>().EnergyIdList.Contains(player.id)) change(mentor, book => book.AddEnergyId(player.id));
        return S_MENTEE_DAILY_ENERGY.DefaultInstance;
    }

    S_MENTOR_DAILY_ENERGY takeFromPupil(Player player, C_MENTOR_DAILY_ENERGY asked)
    {
        if (pupil(player.id, asked.MenteeId) == null) throw new Refused(S_MENTOR_DAILY_ENERGY.Types.ERROR_CODE.INVALID_MENTEE);
        // The id gets into the list when the pupil takes his own energy, so the mentor can't be
        // first.
        if (!player.get<Lessons>().EnergyIdList.Contains(asked.MenteeId)) throw new Refused(S_MENTOR_DAILY_ENERGY.Types.ERROR_CODE.MENTEE_ENERGY_NOT_READY);
        takeShare(player, asked.MenteeId);
        return S_MENTOR_DAILY_ENERGY.CreateBuilder().SetMenteeId(asked.MenteeId).Build();
    }

    /// <summary>
    /// Takes the pupil off the waiting list, counts the energy for the quest and pays it. It does
    /// not check that a share is waiting; both callers do that before.
    /// </summary>
    void takeShare(Player mentor, long pupil)
    {
        long[] waiting = [.. mentor.get<Lessons>().EnergyIdList.Where(id => id != pupil)];
        change(mentor, book => book.ClearEnergyId().AddRangeEnergyId(waiting).SetEnergies(book.Energies + 1));
        mentor.gainEnergy(rules.mentorDailyEnergy);
    }

    /// <summary>A rune fit for somebody who begins. It finds its place in a full bag too, and the pupil hears from whom it is.</summary>
    S_MENTOR_GIFT give(Player player, C_MENTOR_GIFT asked)
    {
        if (pupil(player.id, asked.MenteeId) == null || players.open(asked.MenteeId) is not { } friend)
            throw new Refused(S_MENTOR_GIFT.Types.ERROR_CODE.MENTEE_NOT_EXISTS);
        var rune = player.all<Rune>().find(asked.RuneId) ?? throw new Refused(S_MENTOR_GIFT.Types.ERROR_CODE.RUNE_NOT_EXISTS);
        // The four values are compared in pairs as tuples: star, level, number of original
        // attributes and mark. The quality from the rules is cast to a number because it is held
        // against the attribute count, and the mark has to be 0.
        bool isFit = (rune.Data.Star, rune.Data.Level, rune.Data.OriginalAttrCount, rune.Data.Mark) == (rules.giveRuneStar, rules.giveRuneLevel,
            (int)rules.giveRuneQuality, 0);
        if (!isFit || gear.wearer(player, rune.Id) != null) throw new Refused(S_MENTOR_GIFT.Types.ERROR_CODE.INVALID_RUNE);
        // The very second stored in GiftReuseUtc is free again, since just a later time refuses.
        if (player.get<Lessons>().GiftReuseUtc > Now.seconds) throw new Refused(S_MENTOR_GIFT.Types.ERROR_CODE.IN_COOLDOWN);
        // From here on nothing is refused, so the giver does not lose his rune to a failed check.
        // What passes over is the rune's Data and not its id, which served the giver's collection.
        player.all<Rune>().remove(rune.Id);
        friend.obtain(rune.Data);
        whispers.add(player.id, friend.id, pb_chat.WhisperMessage.CreateBuilder()
            .SetRune(pb_chat.RuneShare.CreateBuilder().SetUserId(player.id).SetUserName(player.name).SetRune(rune.Data).SetIsGift(true)));
        // One change sets both the quest counter and the time of the next gift.
        change(player, static book => book.SetGifts(book.Gifts + 1).SetGiftReuseUtc(Now.seconds + rules.giveRuneCooldownDays * timeutil.DAY_SECOND));
        return S_MENTOR_GIFT.DefaultInstance;
    }

    S_QUEST_COLLECT collect(Player player, C_QUEST_COLLECT asked)
    {
        if (!DBC.socialQuests.TryGetValue(asked.QuestId, out var row)) throw new Refused(S_QUEST_COLLECT.Types.ERROR_CODE.QUEST_NOT_EXISTS);
        int times = collected(player, row.id);
        if (times >= row.maxCollectCount) throw new Refused(S_QUEST_COLLECT.Types.ERROR_CODE.MAX_COUNT_LIMIT);
        // Each collection needs another full count on top of the former ones. With a count of 3
        // and one collection made, 3 * (1 + 1) = 6 must be reached. The counter itself is not
        // reduced.
        if (reached(player, row) < row.condition.count * (times + 1)) throw new Refused(S_QUEST_COLLECT.Types.ERROR_CODE.NOT_COMPLETE);
        // The row keeps the number of collections and no current value, which describe fills in
        // from reached.
        player.all<MentorQuestData>().put(row.id, MentorQuestData.CreateBuilder().SetQuestId(row.id).SetCollectTimes(times + 1).Build());
        Goods.give(player, row.reward.type, row.reward.param, row.reward.count);
        return S_QUEST_COLLECT.CreateBuilder().SetQuestId(row.id).Build();
    }

    /// <summary>Who has learned all goes on alone.</summary>
    public void tick(Player player)
    {
        // Goes through end and not ties.remove, so that the mentor still gets a waiting share.
        if (mentorOf(player.id) is { } lessons && !Newcomers.contain(player)) end(lessons);
        foreach (var wish in ties.of(player.id))
            if (wish.kind == TieKind.lessonRequest && wish.from == player.id && Residents.find(wish.to) is { daysAway: 0 } && wish.since + thinking <= Now.seconds)
            {
                // A request sent at second 1000 is taken up from second 1020 on, by a resident
                // with daysAway 0.
                players.call(wish.to);
                begin(wish);
                // begin has just removed all other requests of this player, so going on would give
                // him a second mentor from ties that no longer count.
                break;
            }
    }

    public void leave(Player player)
    {
        // Just leaving the game keeps the lessons; they end when the player is deleted, whether he
        // was pupil or mentor in them.
        if (!player.isDeleted) return;
        foreach (var tie in ties.of(player.id))
            if (tie.kind == TieKind.lessons) end(tie);
    }
}
