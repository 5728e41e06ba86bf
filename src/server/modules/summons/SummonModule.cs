/*
 * Handles the player's scrolls from the request to the monster. A call is checked and paid for,
 * Draw chooses, and Blessing decides whether the monster comes at once or the player must first
 * pick from an offer. Wishes, boosts used, pity, blessings and the open offer are all kept in the
 * player's S_INIT, and register sets how changes to it become updates for the client. Requests
 * that break a rule end in a thrown Refused with the error code for the answer. A new week is
 * noticed on arrival and on each tick, and clears wishes and boosts.
 */
using commdef;
using pb_common;
using pb_kept;
using pb_summon;
using protocol;
using server.game;
using server.modules.chat;
using server.modules.events;
using server.modules.guild;
using server.modules.monsters;
using server.modules.quests;

namespace server.modules.summons;

/// <summary>
/// Scrolls that call monsters, and pieces that become scrolls. A good one may come with a blessing: then the player chooses among several.
/// Wishes, boosted calls and guests belong to a week, and end with it.
/// </summary>
sealed class SummonModule(Random random) : IServerModule
{
    const int firstScrolls = 2;

    /// <summary>
    /// Shares its Random with this class, so both draw from one sequence.
    /// </summary>
    readonly Draw draw = new(random);

    public void register(Router router)
    {
        router.tell<ScrollInfo>(static (_, _, after) => S_UPDATE.CreateBuilder().SetScroll(after!).Build());
        router.tell<ScrollPiece>(static (_, _, after) => S_UPDATE.CreateBuilder().SetScrollPiece(after!).Build());
        router.tell<S_INIT>(static (_, before, after) => update(before ?? S_INIT.DefaultInstance, after!));
        // The week mark is only the server's own note for renew, so the client is told nothing.
        router.tell<SummonWeek>(static (_, _, _) => null);
        router.on<C_SUMMON>(summon);
        router.on<C_PICK_BLESSING>(pick);
        router.on<C_SET_WISHLIST>(wish);
        router.on<C_PIECE_FUSE>(fuse);
    }

    static S_UPDATE? update(S_INIT before, S_INIT after)
    {
        var update = Difference.fill(S_UPDATE.CreateBuilder(), before, after, nameof(S_INIT.ExpireThisWeek), nameof(S_INIT.BlessingRecover));
        // Pity entries compare by value, so only the one that changed is sent: if one range goes
        // from 5 to 6 and another stays at 3, just the 6 goes out. A call counts in one range, so
        // one entry per list is enough.
        if (after.Pity4List.Except(before.Pity4List).FirstOrDefault() is { } pity4) update.SetPity4(pity4);
        if (after.Pity5List.Except(before.Pity5List).FirstOrDefault() is { } pity5) update.SetPity5(pity5);
        // An absent field would look like no change, so the removal needs a flag of its own.
        if (before.HasWishlist && !after.HasWishlist) update.ClearWishlist().SetResetWishlist(true);
        return update.Build() is var told && told.Equals(S_UPDATE.DefaultInstance) ? null : told;
    }

    public void welcome(Player player)
    {
        // Two of each scroll, and of each piece just enough for one fusion.
        foreach (int scroll in DBC.scrolls.Keys) player.obtainScrolls(scroll, firstScrolls);
        foreach (var piece in DBC.scrollPieces.Values) player.obtainPieces(piece.id, piece.fusionCount);
    }

    public IEnumerable<Message> initial(Player player)
    {
        // The local hides the method of the same name, hence the class name in front.
        var guests = SummonModule.guests();
        // Notes what the client is about to get, so that follow has something to compare with.
        player.knows(guests);
        // Scrolls and pieces are kept as records of their own and joined to S_INIT only in this
        // copy, which is sent but not stored.
        yield return player.get<S_INIT>().ToBuilder().AddRangeScrollInfo(player.all<ScrollInfo>().Select(static s => s.Value))
            .AddRangeScrollPiece(player.all<ScrollPiece>().Select(static p => p.Value))
            .AddRangePool(guests.PoolList).SetExpireThisWeek(guests.ExpireThisWeek).Build();
    }

    public void arrive(Player player) => renew(player);
    public void tick(Player player) => renew(player);

    /// <summary>
    /// With no earlier pool there is nothing to replace, so no update is sent.
    /// </summary>
    public void follow(Player player) => player.follow(guests(), static (before, now) => before.PoolCount == 0 ? [] : [S_UPDATE.CreateBuilder().SetPool(now).Build()]);

    /// <summary>Clients show this week's guests together with the next ones.</summary>
    static UpdatePool guests() => UpdatePool.CreateBuilder().SetExpireThisWeek(Calendar.begin(Now.week + 1))
        .AddRangePool(Enumerable.Range(Now.week, 2).Select(static week => Pool.CreateBuilder().AddRangeMonsterTemplate(Calendar.guests(week)).Build())).Build();

    /// <summary>
    /// Does its work once a week and returns early otherwise, so it may run on each tick. Pity,
    /// blessings and an open offer are left alone and outlast the week.
    /// </summary>
    static void renew(Player player)
    {
        if (player.get<SummonWeek>().Week == Now.week) return;
        player.set(SummonWeek.CreateBuilder().SetWeek(Now.week).Build());
        player.set(player.get<S_INIT>().ToBuilder().ClearWishlist().SetBoostTimes(0).Build());
    }

    S_SUMMON summon(Player player, C_SUMMON request)
    {
        if (!DBC.scrolls.TryGetValue(request.ScrollId, out var scroll)) throw new Refused(S_SUMMON.Types.ERROR_CODE.INVALID_SCROLL);
        if (!player.hasRoomForMonsters(1)) throw new Refused(S_SUMMON.Types.ERROR_CODE.BAG_IS_FULL);
        if (!player.pay(gold: scroll.costGold)) throw new Refused(S_SUMMON.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        if (player.scrolls(scroll.id) < 1) throw new Refused(S_SUMMON.Types.ERROR_CODE.NOT_ENOUGH_SCROLL);
        // There is place for one offer only; another blessing would overwrite the monsters still
        // waiting to be picked.
        if (player.get<S_INIT>().HasBlessingRecover) throw new Refused(S_SUMMON.Types.ERROR_CODE.BLESSING_PICKING_NOW);
        if (request.School != SCHOOL.SCH_ALONE && !scroll.canChooseSchool) throw new Refused(S_SUMMON.Types.ERROR_CODE.CANNOT_CHOOSE_SCHOOL);
        if (request.School != SCHOOL.SCH_ALONE && !DBC.summonScopes[scroll.scope].schools.Contains(request.School))
            throw new Refused(S_SUMMON.Types.ERROR_CODE.INVALID_SCHOOL);
        // Comes after the other checks because it already counts the boost as used.
        var boost = request.UseBoost ? boosted(player) : null;
        player.obtainScrolls(scroll.id, -1);
        Feats.monsterCalled(player);

        var (called, others) = draw.call(player, scroll, request.School, boost);
        // Spends a blessing only when it returns true. The monster is then not obtained yet: the
        // answer goes out without one, and pick completes the call.
        if (Blessing.use(player, scroll, called))
        {
            offer(player, scroll.id, [called, .. others]);
            return S_SUMMON.CreateBuilder().SetScrollId(scroll.id).Build();
        }
        // Must come before obtain, since IsNew is read from the collection as it was before this
        // monster.
        var monster = appear(player, called.id);
        player.obtain(monster.Base, called.defaultStar);
        GreatNews.called(player, monster.Base);
        return S_SUMMON.CreateBuilder().SetScrollId(scroll.id).SetMonster(monster).Build();
    }

    /// <summary>One call more of those that the event makes better.</summary>
    static dbc.SummonBoost boosted(Player player)
    {
        var state = player.get<S_INIT>();
        if (!DBC.summonBoosts.TryGetValue(Calendar.flash(Now.week).boostId, out var boost)) throw new Refused(S_SUMMON.Types.ERROR_CODE.NO_BOOST_FLASHEVENT);
        // A maxTimes of 0 means no limit. With 3, calls pass at a count of 0, 1 and 2, and are
        // refused at 3.
        if (boost.maxTimes > 0 && state.BoostTimes >= boost.maxTimes) throw new Refused(S_SUMMON.Types.ERROR_CODE.BOOST_MAX_LIMIT);
        player.set(state.ToBuilder().SetBoostTimes(state.BoostTimes + 1).Build());
        return boost;
    }

    /// <summary>
    /// Rolls the physique here, so an offered monster already has its final values and pick hands
    /// over the very one that was shown.
    /// </summary>
    MonsterSummoned appear(Player player, int template)
    {
        var physique = MonsterRules.rollPhysique(random);
        return MonsterSummoned.CreateBuilder().SetBase(MonsterRecords.body(template, physique.Hp, physique.Defense, physique.Attack))
            .SetIsNew(!player.get<pb_monster.S_INIT>().CollectedMonsterList.Contains(template)).Build();
    }

    /// <summary>The choice stays open until it is made, also over a login.</summary>
    void offer(Player player, int scroll, dbc.MonsterTemplate[] candidates)
    {
        // The called monster stands first in the array; without shuffling, its place would give it
        // away.
        random.Shuffle(candidates);
        MonsterSummoned[] offered = [.. candidates.Select(template => appear(player, template.id))];
        // The stored order is the order told to the client, and the index in C_PICK_BLESSING
        // relies on it.
        player.set(player.get<S_INIT>().ToBuilder().SetBlessingRecover(BlessingRecover.CreateBuilder().SetScrollId(scroll).AddRangeMonster(offered)).Build());
        player.tell(S_NEW_BLESSING_PICKING.CreateBuilder().SetScrollId(scroll).AddRangeMonster(offered).Build());
    }

    static S_PICK_BLESSING pick(Player player, C_PICK_BLESSING request)
    {
        var state = player.get<S_INIT>();
        if (!state.HasBlessingRecover) throw new Refused(S_PICK_BLESSING.Types.ERROR_CODE.NO_PICKING);
        if (request.Index < 0 || request.Index >= state.BlessingRecover.MonsterCount) throw new Refused(S_PICK_BLESSING.Types.ERROR_CODE.INVALID_INDEX);
        // Clearing the offer lets it be picked from only once. The older state still holds the
        // monsters, so the chosen one can be read from it below.
        player.set(state.ToBuilder().ClearBlessingRecover().Build());
        var chosen = state.BlessingRecover.GetMonster(request.Index).Base;
        player.obtain(chosen, DBC.monsters[chosen.Template].defaultStar);
        GreatNews.called(player, chosen);
        return S_PICK_BLESSING.CreateBuilder().SetIndex(request.Index).Build();
    }

    /// <summary>Once in an event, and all wishes together.</summary>
    static S_SET_WISHLIST wish(Player player, C_SET_WISHLIST request)
    {
        if (!DBC.summonWishlists.TryGetValue(Calendar.flash(Now.week).wishlistId, out var row)) throw new Refused(S_SET_WISHLIST.Types.ERROR_CODE.NO_WISH_FLASHEVENT);
        var state = player.get<S_INIT>();
        if (state.HasWishlist) throw new Refused(S_SET_WISHLIST.Types.ERROR_CODE.ALREADY_SET);
        // Unknown ids become null and are refused by the next check, which is why the later steps
        // may use the monsters without testing for null. Repeated ids count once, and so leave a
        // place short.
        var wished = request.MonsterIdList.Distinct().Select(DBC.monsters.GetValueOrDefault).ToList();
        if (wished.Exists(monster => monster is not { canObtain: true } || !row.schools.Contains(monster.school)))
            throw new Refused(S_SET_WISHLIST.Types.ERROR_CODE.CONTAINS_INVALID_SCHOOL);
        if (wished.Exists(monster => !row.stars.Contains(monster!.defaultStar))) throw new Refused(S_SET_WISHLIST.Types.ERROR_CODE.CONTAINS_INVALID_STAR);
        var places = wished.GroupBy(static monster => (monster!.school, monster.defaultStar)).ToList();
        // Each pair of school and star needs exactly countEach monsters. With 3 schools, 2 stars
        // and a countEach of 1, there must be 6 groups of one. The checks above have ruled out
        // other schools and stars, so the number of groups shows whether a pair is missing.
        if (places.Count != row.schools.Length * row.stars.Length || places.Exists(place => place.Count() != row.countEach))
            throw new Refused(S_SET_WISHLIST.Types.ERROR_CODE.COUNT_NOT_MATCH);
        // The row's id is kept with the wishes because Draw looks up their multiplier by it.
        player.set(state.ToBuilder().SetWishlist(Wishlist.CreateBuilder().SetId(row.id).AddRangeMonsterId(wished.Select(static monster => monster!.id))).Build());
        return S_SET_WISHLIST.DefaultInstance;
    }

    /// <summary>
    /// Makes one scroll per request, whatever the player holds: with a fusionCount of 50, 120
    /// pieces become 70 and a scroll.
    /// </summary>
    static S_PIECE_FUSE fuse(Player player, C_PIECE_FUSE request)
    {
        if (!DBC.scrollPieces.TryGetValue(request.PieceId, out var piece)) throw new Refused(S_PIECE_FUSE.Types.ERROR_CODE.INVALID_PIECE);
        if (player.pieces(piece.id) < piece.fusionCount) throw new Refused(S_PIECE_FUSE.Types.ERROR_CODE.NOT_ENOUGH_COUNT);
        player.obtainPieces(piece.id, -piece.fusionCount);
        player.obtainScrolls(piece.scrollId, 1);
        return S_PIECE_FUSE.CreateBuilder().SetScrollId(piece.scrollId).Build();
    }
}
