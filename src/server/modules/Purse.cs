using commdef;
using dbc;
using pb_common;
using pb_user;
using server.game;
using server.modules.events;
using server.modules.quests;
using server.modules.shop;

namespace server.modules;

/// <summary>What a player can spend, and what helps him for a while.</summary>
static class Purse
{
    extension(Player player)
    {
        /// <summary>False if there is not enough; then nothing is paid.</summary>
        public bool pay(int gold = 0, int diamond = 0)
        {
            ArgumentOutOfRangeException.ThrowIfNegative(gold);
            ArgumentOutOfRangeException.ThrowIfNegative(diamond);
            if (player.user.Gold < gold || player.user.Diamond < diamond) return false;
            if (gold > 0 || diamond > 0) player.change(user => user.SetGold(user.Gold - gold).SetDiamond(user.Diamond - diamond));
            if (diamond > 0) WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_COST_DIAMOND, times: diamond);
            return true;
        }

        public void gain(int gold = 0, int diamond = 0)
        {
            player.change(user => user.SetGold(add(user.Gold, gold)).SetDiamond(add(user.Diamond, diamond)));
            FairQuests.count(player, LOOPEVENT_QUEST_CONDITION.LAC_GOLD_GAIN, times: gold);
        }

        /// <summary>Gold for something that was sold a moment ago: it counts as never earned. False if there is not enough.</summary>
        public bool giveBack(int gold)
        {
            if (!player.pay(gold: gold)) return false;
            FairQuests.count(player, LOOPEVENT_QUEST_CONDITION.LAC_GOLD_GAIN, times: -gold);
            return true;
        }

        /// <summary>Experience of the player himself. A new level brings diamonds and more energy, and fills it up.</summary>
        public void learn(int exp)
        {
            var (level, left, diamond) = (player.user.Level, player.user.Exp + exp, 0);
            while (level < DBC.userMaxLevel && left >= DBC.userLevels[level].exp2Next)
            {
                left -= DBC.userLevels[level].exp2Next;
                diamond += DBC.userLevels[level++].rewardDiamond;
            }
            var grown = player.user.ToBuilder().SetExp(level == DBC.userMaxLevel ? 0 : left);
            int before = player.user.Level;
            player.user = grown.SetLevel(level).Build();
            if (level > before)
            {
                if (player.all<pb_kept.NewLevel>().find(0) is { HasBefore: true } unseen) before = unseen.Before;
                player.set(pb_kept.NewLevel.CreateBuilder().SetLevel(level).SetBefore(before).Build());
                player.fitEnergy();
                var richer = player.user.ToBuilder().SetDecienergy(Math.Max(player.user.DecienergyMax, player.user.Decienergy));
                if (level == DBC.userMaxLevel) richer.SetMaxLevelUtc(Now.seconds);
                player.user = richer.Build();
            }
            player.gain(diamond: diamond);
        }

        /// <summary>There is more room for energy with each level, and with some techs.</summary>
        public void fitEnergy() =>
            player.change(user => user.DecienergyMax = (DBC.userLevels[user.Level].maxEnergy + Techs.bonus(player, TECH_TYPE.TECH_MAX_ENERGY)) * Player.energyUnit);

        /// <summary>More than what comes back by itself. Nothing of it is lost, however much there is.</summary>
        public void gainEnergy(int units) => player.change(user => user.Decienergy = add(user.Decienergy, units * Player.energyUnit));

        /// <summary>From here on nobody needs more, and none is sold.</summary>
        public bool isFullOfEnergy => player.user.Decienergy >= DBC.constants.energyLimit * Player.energyUnit;

        public bool payEssences(IEnumerable<EssenceEntity> price, int times = 1)
        {
            // A price may have empty places, and name the same essence for several steps.
            var parts = price.Where(static part => part.id != 0).GroupBy(static part => part.id, static part => part.count).Select(part => (id: part.Key, count: part.Sum() * times)).ToList();
            if (parts.Exists(part => (player.all<Essence>().find(part.id)?.Count ?? 0) < part.count)) return false;
            foreach (var (id, count) in parts) player.gainEssence(id, -count);
            return true;
        }

        public void gainEssence(int id, int count) =>
            player.all<Essence>().put(id, Essence.CreateBuilder().SetId(id).SetCount((player.all<Essence>().find(id)?.Count ?? 0) + count).Build());

        public bool payGlory(int amount)
        {
            if (player.user.Glory < amount) return false;
            player.change(user => user.Glory -= amount);
            return true;
        }

        public bool payGuildPoints(int amount)
        {
            if (player.user.Guildpoint < amount) return false;
            player.change(user => user.Guildpoint -= amount);
            return true;
        }

        public void gainGuildPoints(int amount) => player.change(user => user.Guildpoint = add(user.Guildpoint, amount));

        /// <summary>Experience in bottles waits for a monster that needs it.</summary>
        public void fillBottle(long exp)
        {
            long all = player.user.Bottle.Exp + exp;
            int capacity = DBC.constants.expBottleCapacity;
            player.change(user => user.SetBottle(ExpBottle.CreateBuilder().SetCount(add(user.Bottle.Count, (int)(all / capacity))).SetExp((int)(all % capacity))));
        }

        /// <summary>A card stands for a monster of its star in an evolution.</summary>
        public int cards(int star) => star switch
        {
            2 => player.user.Evolvemon2Count,
            3 => player.user.Evolvemon3Count,
            4 => player.user.Evolvemon4Count,
            5 => player.user.Evolvemon5Count,
            _ => 0
        };

        public void gainCards(int star, int count)
        {
            count += player.cards(star);
            player.user = star switch
            {
                2 => player.user.ToBuilder().SetEvolvemon2Count(count).Build(),
                3 => player.user.ToBuilder().SetEvolvemon3Count(count).Build(),
                4 => player.user.ToBuilder().SetEvolvemon4Count(count).Build(),
                5 => player.user.ToBuilder().SetEvolvemon5Count(count).Build(),
                _ => throw new ArgumentOutOfRangeException(nameof(star), star, "There are no such cards.")
            };
        }

        public bool payCards(int star, int count)
        {
            if (player.cards(star) < count) return false;
            player.gainCards(star, -count);
            return true;
        }

        public static bool isActive(Userbuff buff) => buff.HasEndTime ? buff.EndTime > Now.seconds : buff.EndCount > 0;

        /// <summary>In percent; 0 without such a buff.</summary>
        public int bonus(USERBUFF_TYPE type) => player.bonus(buff => buff.type == type);
        public int bonus(Func<dbc.UserbuffTemplate, bool> counts) => player.active(counts).Sum(static buff => buff.Value);

        /// <summary>Has such a buff for this.</summary>
        /// <param name="param">What it works for: a school, a kind of runes, a boss.</param>
        public bool profits(USERBUFF_TYPE type, int param = 0) => player.active(buff => buff.type == type && buff.param == param).Any();

        IEnumerable<Userbuff> active(Func<dbc.UserbuffTemplate, bool> fits) =>
            player.user.UserbuffList.Where(buff => Player.isActive(buff) && DBC.userbuffs.GetValueOrDefault(buff.Id) is { } row && fits(row));
    }

    /// <summary>A full purse stays full.</summary>
    static int add(int sum, int more) => (int)Math.Min((long)sum + more, int.MaxValue);
}
