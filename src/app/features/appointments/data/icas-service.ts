/*
 * Looks up the fund's sites and services at the gateway, and remembers in MemberState the place
 * opened last and the type of place chosen last. The readings store nothing: a caller passes a
 * place to `setAgency` for other pages to find it with `getAgency`. A place can first be filled in
 * with `completeAgencyInformation`, whose linked services are what the search for a social
 * permanence goes through.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import { AgencyType } from '@core/model/agency/agency-type';
import type {
  AssignmentType,
  IcasAgency,
  ServiceLinked,
  Timesheet,
  Unavailability,
} from '@core/model/agency/icas-agency';
import { IcasAgencyMapper } from '@core/model/agency/icas-agency-mapper';
import { type Dto, mapEach, unwrap } from '@core/model/readers';
import { MemberState } from '@core/store/member-state';

/**
 * MemberState is shared with other services, so this key and the next must differ from each other
 * and from keys such as 'irdv'.
 */
const AGENCY_STORAGE_KEY = 'agency-storage-key';
const ASSIGNMENT_TYPE_STORAGE_KEY = 'assignment_Type-storage-key';

/** The directory of the fund's places, and the place that the member opened last. Failures reach the caller unchanged. */
@Injectable({ providedIn: 'root' })
export class IcasService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly agency = inject(MemberState).value<IcasAgency>(AGENCY_STORAGE_KEY, { isSubject: true });
  /** The list begins with this type again at the next visit, so it is nothing that one page is about. */
  private readonly assignmentType = inject(MemberState).value<AgencyType>(ASSIGNMENT_TYPE_STORAGE_KEY);

  getAssignmentTypes(id?: number): Observable<AssignmentType[]> {
    // Without an id the query holds only an undefined value, and the request is for the types in
    // general.
    return this.get(['v1', 'icas', 'assignment-types'], { id }).pipe(
      map(answer => mapEach(answer, IcasAgencyMapper.assignmentTypeDtoToAssignmentType, 'IcasService')),
    );
  }

  getServicesByID(id: number): Observable<IcasAgency | undefined> {
    // Sites and services have separate addresses but the same mapping, so both come back as an
    // `IcasAgency`. The id must belong to the kind that is asked for.
    return this.getPlace('services', id);
  }

  getSitesByID(id: number): Observable<IcasAgency | undefined> {
    return this.getPlace('sites', id);
  }

  /** The active places of one type, in the gateway's order. */
  getSitesOrServices(type: AgencyType, areaName?: string): Observable<IcasAgency[]> {
    const query = { 'assignment-types-id': type, 'areas-name': areaName || undefined };
    // The filter runs on the raw answer, before the mapping. It is strict: only the number 1
    // counts as active, so `true`, '1' or a missing value leaves the place out, and so does an
    // empty entry in the list.
    return this.get(['v2', 'icas', 'sites-or-services'], query).pipe(
      map(answer => unwrap(answer).filter(place => place?.isActive === 1)),
      map(places => mapEach(places, IcasAgencyMapper.iIcasAgenciesDtoToIIcasAgency, 'IcasService')),
    );
  }

  completeAgencyInformation(
    agency: IcasAgency,
    servicesLinked?: ServiceLinked[],
    timesheets?: Timesheet[],
    unavailabilities?: Unavailability[],
  ): IcasAgency {
    // The given object itself is changed and returned, not a copy. A list that is not passed
    // becomes empty, even if the agency already had one, so all three must be passed in a single
    // call.
    agency.servicesLinked = servicesLinked ?? [];
    agency.timesheets = timesheets ?? [];
    agency.unavailabilities = unavailabilities ?? [];
    return agency;
  }

  hasSocialPermanence(agency: IcasAgency | null | undefined): boolean {
    // False as well for an absent agency, and for one whose linked services have not been filled
    // in yet.
    return !!socialPermanenceOf(agency);
  }

  setAgency(agency: IcasAgency): void {
    this.agency.set(agency);
  }

  getAgency(): IcasAgency | null {
    return this.agency.get();
  }

  setAssignmentType(type: AgencyType): void {
    this.assignmentType.set(type);
  }

  getAssignmentType(): AgencyType | null {
    return this.assignmentType.get();
  }

  private getPlace(kind: 'sites' | 'services', id: number): Observable<IcasAgency | undefined> {
    return this.get(['v1', 'icas', kind, id]).pipe(
      map(answer => IcasAgencyMapper.iIcasAgenciesDtoToIIcasAgency(answer)),
    );
  }

  private get(segments: (string | number)[], query?: Parameters<typeof buildAddress>[2]): Observable<Dto | null> {
    const address = buildAddress(this.constantsService.configuration.DATA_POWER_URL, segments, query);
    // The type argument is a promise to the compiler and checks nothing at run time; the mappers
    // have to cope with what really arrives.
    return this.http.get<Dto | null>(address, { headers: ACCEPT_JSON });
  }
}

/** A permanence without a timesheet is never open, and does not count. */
export function socialPermanenceOf(agency: IcasAgency | null | undefined): ServiceLinked | undefined {
  // Both conditions are tested on the same linked service, with its own timesheets and not those
  // of the agency. A permanence with an empty list has length 0 and is passed over, so a later one
  // that has timesheets is still found.
  return agency?.servicesLinked?.find(
    ({ assignmentType, timesheets }) => assignmentType?.id === AgencyType.PERMANENCES_SOCIALES && timesheets?.length,
  );
}
