/*
 * Fills the item panel for one kind of stock at a time: a setter passes a picture, a name, a
 * description, a count and, where it has them, a value line and a tip on to fill, which writes the
 * labels. Where the tip tells how many the player owns, the number is read from user or from a
 * part of Runtime at that moment, so an open panel doesn't follow later changes. setItem and
 * setCurrency choose a setter by type, but the setters are public and can be called alone. They
 * touch neither data nor the use button.
 */
using runtime.user;

/// <summary>Money and what the player has in his pockets.</summary>
public sealed partial class PanelItem
{
    /// <summary>
    /// Read afresh at each use, so the tips go by whatever Runtime.user holds just then. The
    /// methods that use an item take the player's id from here too.
    /// </summary>
    static User user => Runtime.user;

    /// <summary>
    /// The null tip makes fill keep the tip that is there. After setItem that is an empty one, so
    /// the tip board goes off; called alone, this can leave an earlier tip in place. The value line
    /// joins a constant with the word for energy: a batteryEnergy of 50 would read as 50 and then
    /// that word.
    /// </summary>
    public void setBattery(int count) =>
        fill(pictures.iconBattery, texts.battery, strutil.format(texts.battery_desc), count, $"{DBC.constants.batteryEnergy} {texts.energy}", null);
    public void setLuckycharm(int count) => fill(pictures.iconLuckycharm, texts.luckycharm,
        strutil.param(texts.luckycharm_desc, DBC.constants.luckycharmMfAdditional, DBC.constants.luckycharmDropTimes), count, tip: own(user.luckycharm));
    public void setExpBottle(int count) =>
        fill(pictures.iconExpBottle, texts.expbottle, strutil.param(texts.expbottle_desc), count, strutil.param(texts.n_exp, DBC.constants.expBottleCapacity),
            own(user.expBottleCount));
    /// <summary>
    /// The star chooses both the picture and which of the player's counts the tip tells.
    /// </summary>
    public void setEvolvemon(int star, int count) =>
        fill(pictures.getEvolvemon(star), texts.evolvemon, texts.evolvemon_desc, count, texts.powerup_material, own(user.getEvolvemon(star)));
    public void setDevilMon(int count) => fill(pictures.iconDevilmon, texts.devilmon, texts.devilmon_desc, count, texts.powerup_material, own(user.devilmon));
    public void setDevilmonLesser(int count) =>
        fill(pictures.iconDevilmonLesser, texts.devilmon_lesser, texts.devilmon_lesser_desc, count, texts.powerup_material, own(user.devilmonLesser));
    public void setMushroom(int count) => fill(pictures.iconMushroom, texts.mushroom, texts.mushroom_desc, count, texts.powerup_material, own(user.mushroomCount));
    public void setSoulmon(int count) => fill(pictures.iconSoulmon, texts.soulmon, texts.soulmon_desc, count, texts.powerup_material, own(user.soulmon));
    /// <summary>
    /// Math.Max is needed because new string throws on a negative length: star 3 gives three signs,
    /// 0 or less an empty value line. The null tip keeps what is there, as for the battery.
    /// </summary>
    public void setRainbowmon(int templateId, int star, int count) =>
        fill(ThingIcons.rainbowmon(templateId), texts.rainbowmon, texts.rainbowmon_desc, count, new string('★', Math.Max(0, star)), null);
    public void setExpBooster(int count) =>
        fill(pictures.iconExpCard, texts.exp_booster, texts.exp_booster_desc, count, strutil.param(texts.duration_n_hour, DBC.constants.doubleExpDurationHour),
            own(user.doubleExpCard));
    public void setFreeUnequip(int count) =>
        fill(pictures.iconUnequipCard, texts.free_unequip, texts.free_unequip_desc, count,
            strutil.param(texts.duration_n_hour, DBC.constants.freeUnequipDurationHour), own(user.freeUnequipCard));
    public void setRenamer(int count) => fill(pictures.iconRenamer, texts.renamer, texts.renamer_desc, count, tip: own(user.renameCard));
    public void setSpeaker(int count) => fill(pictures.iconMegaphone, texts.guild_speaker, strutil.format(texts.guild_speaker_desc), count, tip: own(user.guildSpeaker));
    public void setGuildRenamer(int count) => fill(pictures.iconGuildRenamer, texts.guild_renamer, texts.guild_renamer_desc, count, tip: own(user.guildRenamer));
    /// <summary>
    /// While Runtime.summon is null the tip tells of 0 owned instead of failing.
    /// </summary>
    public void setBlessing3S(int count) =>
        fill(pictures.iconBlessing3S, texts.blessing_3s, strutil.format(texts.blessing_3s_desc), count, tip: own(Runtime.summon?.blessingS3 ?? 0));
    public void setBlessingLD(int count) =>
        fill(pictures.iconBlessingLD, texts.blessing_ld, strutil.format(texts.blessing_ld_desc), count, tip: own(Runtime.summon?.blessingLD ?? 0));
    public void setGuildQuestPoint(int count) => fill(pictures.iconGquestPts, texts.gquest_pts, texts.gquest_pts_desc, count, tip: ownMany(Runtime.gquest?.point ?? 0));
    /// <summary>
    /// A rate has no amount: the 0 makes setCount blank the count label, and the percentage takes
    /// the value line.
    /// </summary>
    public void setMFRateUp(int percent) => fill(pictures.iconMfUp, texts.mf_rate_up, texts.mf_rate_up_desc, 0, strutil.percentize(percent, true, true));

    public void setVoucher(int id, int count)
    {
        // An id without a price gives null here, which leaves the value line below empty.
        var price = DBC.prices.GetValueOrDefault(id);
        // A null Config.server doesn't compare as true, so the dollar price is taken then as well.
        fill(pictures.iconVoucher, texts.voucher, texts.voucher_desc, count, (Config.server?.is_china == true ? price?.rmb : price?.dollar) ?? "",
            own(Runtime.payment?.getVoucherCount(id) ?? 0));
    }

    /// <summary>One that the game gives away.</summary>
    public void setWelfareVoucher(int id, int count)
    {
        // Has to come first, because setVoucher writes its own description through fill and the
        // next line replaces it. Price, count and tip stay as setVoucher left them.
        setVoucher(id, count);
        descLabel.text = texts.test_voucher_desc;
    }

    /// <summary>
    /// No tip is given, so the default empty one clears the label and fill switches the tip board
    /// off. The three energies below work alike.
    /// </summary>
    public void setEnergy(int count) => fill(pictures.iconEnergy, texts.energy, texts.energy_desc, count);
    public void setGwarEnergy(int count) => fill(pictures.iconGwarEnergy, texts.gwar_energy, texts.gwar_energy_desc, count);
    public void setSiegeEnergy(int count) => fill(pictures.iconSiegeEnergy, texts.siege_energy, texts.siege_energy_desc, count);
    public void setGbossEnergy(int count) => fill(pictures.iconGbossEnergy, texts.gboss_energy, texts.gboss_energy_desc, count);
    public void setInvitation(int count) => fill(pictures.iconInvitation, texts.invitation, texts.invitation_desc, count, tip: own(user.invitation));
    /// <summary>
    /// Runtime.rta is read only once rtaInitialized is true. Until then the empty tip hides the
    /// board, where setAiaInvitation would tell of 0 owned.
    /// </summary>
    public void setRtaInvitation(int count) =>
        fill(pictures.iconRTAInvitation, texts.rta_invitation, texts.rta_invitation_desc, count, tip: Runtime.rtaInitialized ? own(Runtime.rta.invitation) : "");
    public void setRtaInvitationLesser(int count) =>
        fill(pictures.iconRTAInvitationLesser, texts.rta_invitation_lesser, texts.rta_invitation_lesser_desc, count,
            tip: Runtime.rtaInitialized ? own(Runtime.rta.invitationLesser) : "");
    public void setAiaInvitation(int count) =>
        fill(pictures.iconAIAInvitation, texts.aia_invitation, texts.aia_invitation_desc, count, tip: own(Runtime.aiarena?.invitation ?? 0));
    /// <summary>
    /// ownMany puts the number through strutil.grouped, as setCount does with the count; own writes
    /// it plainly.
    /// </summary>
    public void setGold(int count) => fill(pictures.iconGold, texts.gold, texts.gold_desc, count, tip: ownMany(user.gold));
    public void setDiamond(int count) => fill(pictures.iconDiamond, texts.diamond, strutil.format(texts.diamond_desc), count, tip: ownMany(user.diamond));
    public void setGlory(int count) => fill(pictures.iconGlory, texts.glory, texts.glory_desc, count, tip: ownMany(user.glory));
    public void setGuildpoint(int count) => fill(pictures.iconGpts, texts.guild_pts, texts.guildpoint_desc, count, tip: ownMany(user.guildpoint));
    public void setRtapoint(int count) => fill(pictures.iconRtapts, texts.rta_pts, texts.rtapoint_desc, count, tip: ownMany(user.rtapoint));
    public void setAiapoint(int count) => fill(pictures.iconAiapts, texts.aia_pts, texts.aia_pts_desc, count, tip: ownMany(Runtime.aiarena?.point ?? 0));
    public void setToken(int count) => fill(pictures.iconToken, texts.event_token, texts.event_token_desc, count, tip: own(user.token));
    public void setEvtpts(int count) => fill(pictures.iconEvtpts, texts.event_pts, texts.event_pts_desc, count, tip: own(Runtime.loopevent?.getRemainPoint() ?? 0));
}
